namespace KEL.Art;

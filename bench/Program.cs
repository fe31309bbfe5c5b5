using KEL.Bench;

// One figure a line, its name never changing: what a faster or slower game is judged by.
var folder = Directory.CreateTempSubdirectory("backline-bench").FullName;
try
{
    Folders.Data = folder;
    Databases.Measure();
    Careers.Measure();
    Weeks.Measure();
}
finally
{
    Loop.Reset();
    Directory.Delete(folder, recursive: true);
}

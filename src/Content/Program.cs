using KEL.Content;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Backline.Content <content folder> <folder for the shipped files>");
    return 2;
}

var errors = new World(args[0], args[1]).Build();
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;

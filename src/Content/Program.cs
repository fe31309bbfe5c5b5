using KEL.Content;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Backline.Content <content folder> <folder for the shipped files>");
    return 2;
}

var world = new World(args[0], args[1]);
var errors = world.Build();
foreach (var note in world.Notes) Console.WriteLine(note);
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;

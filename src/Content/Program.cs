using KEL.Content;

if (args is ["play", var source, var databases, var seed])
{
    new MarketHistory(source, databases).Play(int.Parse(seed));
    return 0;
}
if (args.Length != 2)
{
    Console.Error.WriteLine("""
        usage: Backline.Content <content folder> <folder for the shipped files>
               Backline.Content play <content folder> <folder with shipped files> <seed>    makes the records anew that a career begins among
        """);
    return 2;
}

var world = new World(args[0], args[1]);
var errors = world.Build();
foreach (var note in world.Notes) Console.WriteLine(note);
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;

/*
 * Chooses a task by the shape of the arguments: `play` and `looks` return 0 when done, any other
 * two arguments build the shipped files and return 1 if errors were found, and a wrong number
 * prints the usage and returns 2.
 */
using KEL.Content;

if (args is ["play", var source, var databases, var seed])
{
    new MarketHistory(source, databases).Play(int.Parse(seed));
    return 0;
}
if (args is ["looks", var world, var figures])
{
    new Looks(world, figures).Write();
    return 0;
}
if (args.Length != 2)
{
    Console.Error.WriteLine("""
        usage: Backline.Content <content folder> <folder for the shipped files>
               Backline.Content play <content folder> <folder with shipped files> <seed>    makes the records anew that a career begins among
               Backline.Content looks <content folder> <figures.zip>                        makes the faces of all artists anew
        """);
    return 2;
}

var errors = new World(args[0], args[1]).Build();
foreach (var error in errors)
    Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;

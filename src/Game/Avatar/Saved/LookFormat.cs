/*
 * Converts one look to and from a binary message. Reading lets NrbfDecoder parse it and fills the
 * properties by name, while writing puts out every byte by hand. Both go by the properties of
 * SaveObjects, so their names and types are the file format. Write describes the class first, then
 * gives its values with numbered references in place of lists, and appends the lists under those
 * numbers.
 */
using System.Formats.Nrbf;
using System.Reflection;
using System.Text;

namespace KEL;

/// <summary>Writes and reads one look as a message of the MS-NRBF format.</summary>
internal static class LookFormat
{
    /// <summary>
    /// Ends the element type's name within ListName. It is text in the file and doesn't follow the
    /// runtime in use.
    /// </summary>
    private const string Core = ", mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
    private const int Root = 1, Library = 2;

    /// <summary>No look has nearly so many parts.</summary>
    private const int LongestList = 10_000;

    /// <summary>
    /// The values here and in the two enums below are bytes of the file, set by the format; they
    /// must not be renumbered.
    /// </summary>
    private enum Record : byte
    {
        Header = 0, SystemClass = 4, Class = 5, Text = 6, Reference = 9, Nothing = 10, End = 11, Library = 12, Numbers = 15, Texts = 17
    }
    private enum Kind : byte { Primitive = 0, Text = 1, SystemClass = 3, Texts = 6, Primitives = 7 }
    private enum Primitive : byte { Flag = 1, Int = 8, Float = 11 }

    /// <summary>
    /// Sorted because reflection promises no order, while Write needs names, types and values to
    /// come in the same one.
    /// </summary>
    private static readonly PropertyInfo[] members = [.. typeof(SaveObjects).GetProperties().OrderBy(p => p.MetadataToken)];

    public static SaveObjects Read(Stream stream)
    {
        // GameManager.IsOfFile doesn't list these two exceptions, so unconverted they would escape
        // the handling of damaged looks.
        try
        {
            return ReadRecord(stream);
        }
        catch (Exception failure) when (failure is KeyNotFoundException or InvalidCastException)
        {
            throw new InvalidDataException("The appearance record is damaged.", failure);
        }
    }

    private static SaveObjects ReadRecord(Stream stream)
    {
        // The stream stays open for the next record in the same file.
        if (NrbfDecoder.Decode(stream, leaveOpen: true) is not ClassRecord record || record.TypeName.Name != nameof(SaveObjects))
            throw new InvalidDataException("Unexpected appearance record.");
        var look = new SaveObjects();
        // A property the message lacks keeps its initial value, so a record written before the
        // property existed can still be read.
        foreach (var member in members.Where(m => record.HasMember(m.Name)))
        {
            // The last branch takes whatever is left for a list of texts; a property of another
            // type needs its own branch here and in Write.
            member.SetValue(look, member.PropertyType == typeof(string) ? record.GetString(member.Name)
                : member.PropertyType == typeof(int) ? record.GetInt32(member.Name)
                : member.PropertyType == typeof(float) ? record.GetSingle(member.Name)
                : member.PropertyType == typeof(List<bool>) ? Entries<bool>(record.GetClassRecord(member.Name))
                : Entries<string>(record.GetClassRecord(member.Name)));
        }

        return look;
    }

    /// <summary>The array behind a list is longer than the list.</summary>
    private static List<T>? Entries<T>(ClassRecord? list)
    {
        if (list is null)
            return null;
        var items = (SZArrayRecord<T>)list.GetArrayRecord("_items")!;
        // The length is checked before GetArray builds the array. With 4 items and a size of 3,
        // the first three are kept.
        return items.Length > LongestList ? throw new InvalidDataException("The appearance record has an endless list.")
            : [.. items.GetArray().Take(list.GetInt32("_size")).Select(entry => entry!)];
    }

    public static void Write(Stream stream, SaveObjects look)
    {
        using var to = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        Start(Record.Header, Root, -1, 1, 0);
        Start(Record.Library, Library);
        to.Write("Assembly-CSharp, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
        Start(Record.Class, Root);
        Name(nameof(SaveObjects), members.Select(m => m.Name));
        foreach (var member in members)
            to.Write((byte)KindOf(member.PropertyType));
        // The second pass adds details in the order of the kinds above. Text needs none, so
        // nothing is written for it.
        foreach (var member in members)
        {
            if (member.PropertyType == typeof(int))
                to.Write((byte)Primitive.Int);
            else if (member.PropertyType == typeof(float))
                to.Write((byte)Primitive.Float);
            else if (member.PropertyType != typeof(string))
                to.Write(ListName(member.PropertyType));
        }

        to.Write(Library);

        // The one counter for object numbers. 1 and 2 are taken, so the first text or list gets 3,
        // and no number may be given twice.
        var last = Library;
        var lists = new List<(int Id, object List)>();
        foreach (var member in members)
        {
            // Numbers stand bare, as their type is already described. Texts are written in place,
            // lists only as a reference to a number reserved here.
            switch (member.GetValue(look))
            {
                case null: to.Write((byte)Record.Nothing); break;
                case string text: Text(text); break;
                case int number: to.Write(number); break;
                case float number: to.Write(number); break;
                case var list: lists.Add((++last, list)); Start(Record.Reference, last); break;
            }
        }

        foreach (var (id, list) in lists)
            List(id, list);
        to.Write((byte)Record.End);

        void Start(Record kind, params ReadOnlySpan<int> numbers)
        {
            to.Write((byte)kind);
            foreach (var number in numbers)
                to.Write(number);
        }

        void Name(string type, IEnumerable<string> names)
        {
            to.Write(type);
            to.Write(names.Count());
            foreach (var name in names)
                to.Write(name);
        }

        void Text(string text)
        {
            Start(Record.Text, ++last);
            to.Write(text);
        }

        void List(int id, object list)
        {
            var flags = list as List<bool>;
            var count = flags?.Count ?? ((List<string>)list).Count;
            // Every list brings its full class description along, even when one of the same type
            // came before.
            Start(Record.SystemClass, id);
            Name(ListName(list.GetType()), ["_items", "_size", "_version"]);
            // Kinds of the three fields, followed by their details: an array of flags names its
            // element type, an array of texts has none to name.
            to.Write([(byte)(flags is null ? Kind.Texts : Kind.Primitives), (byte)Kind.Primitive, (byte)Kind.Primitive]);
            if (flags is not null)
                to.Write((byte)Primitive.Flag);
            to.Write([(byte)Primitive.Int, (byte)Primitive.Int]);
            var items = ++last;
            Start(Record.Reference, items);
            // The array is written exactly as long as the list, so size and length agree.
            to.Write(count);
            to.Write(0);
            Start(flags is null ? Record.Texts : Record.Numbers, items, count);
            if (flags is null)
            {
                foreach (var text in (List<string>)list)
                    Text(text);
                return;
            }
            // The element type is named once, then each flag takes one byte: true, false becomes
            // 1, 0.
            to.Write((byte)Primitive.Flag);
            foreach (var flag in flags)
                to.Write(flag);
        }
    }

    /// <summary>
    /// Text is asked for first because it isn't primitive and would otherwise pass for a list.
    /// </summary>
    private static Kind KindOf(Type type) => type == typeof(string) ? Kind.Text : type.IsPrimitive ? Kind.Primitive : Kind.SystemClass;

    private static string ListName(Type list) => $"System.Collections.Generic.List`1[[{list.GenericTypeArguments[0].FullName}{Core}]]";
}

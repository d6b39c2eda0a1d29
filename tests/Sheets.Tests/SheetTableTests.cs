/*
 * Checks how sheet tables are read from files and from columns in memory, with Kept for sound data
 * and Broken for faulty data. Rows are held statically per class, so what one load leaves behind
 * is visible to the next call. A cell that can't be read as a number is logged and yields null,
 * while a sheet of the wrong shape throws. In both cases the table must stay empty.
 */
using System.Text;

namespace Solvira.Sheets.Tests;

public sealed class SheetTableTests : SheetTest
{
    [Fact]
    public void A_sheet_is_read_once_and_again_by_force()
    {
        SheetSettings.Current = new() { Folder = Folder, IsBase64 = true };
        // No file exists yet. The empty result must not be remembered as a finished read, or the
        // row written next would never show up.
        Assert.Empty(Kept.GetList());
        Write("one");
        List<Kept> first = Kept.GetList();
        Write("two", "three");
        Assert.Same(first, Kept.GetList());

        Kept.Load(true);

        Assert.Equal(["two", "three"], Kept.GetDictionary().Keys);
        // The forced load builds a new list, so a caller who still holds the old one keeps its
        // rows unchanged.
        Assert.Equal("one", Assert.Single(first).name);
        Assert.Null(first[0].more);

        void Write(params string[] names)
        {
            // The heading doesn't match the field name, yet the cells land in it: columns go by
            // position to the fields listed in the Sheet attribute. The heading supplies the type.
            string json = $$"""{ "error": null, "jsonObject": { "Other": {}, "Kept": { "whatever : string": ["{{string.Join("\", \"", names)}}"] } } }""";
            string file = Path.Combine(Folder, typeof(Kept).Namespace!, "Kept.json");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, Convert.ToBase64String(Encoding.UTF8.GetBytes(json)));
        }
    }

    [Theory]
    [InlineData("int", "1.5", "Int32")]
    [InlineData("int", "", "Int32")]
    [InlineData("double", "1,5", "Double")]
    public void An_unreadable_number_is_logged_and_changes_nothing(string type, string cell, string reader)
    {
        // The type in the heading decides how a cell is read, even though the field is a double.
        // The first cell is sound and the second is not, so the log must say row 2, counted from
        // 1.
        var (list, map) = Broken.CommonLoad(Sheet("Broken", ("name:string", ["a", "b"]), ("size:" + type, ["1", cell])), true);

        Assert.Null(list);
        Assert.Null(map);
        Assert.Empty(Broken.GetList());
        Assert.Equal(2, Errors.Count);
        Assert.Contains("Value Parse Failed!", Errors[0]);
        Assert.Contains($"Broken, \"size:{type}\", row 2", Errors[1]);
        Assert.Contains($"Parse Faield => {cell} To {reader}", Errors[1]);
    }

    [Fact]
    public void A_broken_sheet_says_what_is_wrong_with_it()
    {
        (string Says, Type? Cause, (string, string?[])[] Columns)[] cases =
        [
            ("the column \"name\"", null, [("name", ["a"])]),
            ("\"a\" is there twice", null, [("name:string", ["a", "a"])]),
            ("row 1: the key is missing", null, [("name:string", [null])]),
            ("no enumeration Mood", typeof(KeyNotFoundException), [("name:Enum<Mood>", ["a"])]),
            ("\"size:int\", row 1", typeof(IndexOutOfRangeException), [("name:string", ["a"]), ("size:int", [])]),
            ("\"more:string\", row 1", typeof(IndexOutOfRangeException), [("name:string", ["a"]), ("size:int", ["1"]), ("more:string", ["b"])]),
            ("\"size:string\", row 1", typeof(ArgumentException), [("name:string", ["a"]), ("size:string", ["1"])]),
        ];
        foreach (var (says, cause, columns) in cases)
        {
            // The first column sets the number of rows, so an empty second column fails at row 1.
            // A third column fails because Broken lists two fields, and a string can't go into the
            // double. The outer message says where it happened; the cause, if there is one, is
            // kept as the inner exception.
            Exception error = Assert.ThrowsAny<Exception>(() => Broken.CommonLoad(Sheet("Broken", columns), true));
            Assert.Contains("Solvira.Sheets.Tests/Broken", error.Message);
            Assert.Contains(says, error.Message);
            Assert.Equal(cause, error.InnerException?.GetType());
        }

        Assert.Throws<KeyNotFoundException>(() => Broken.CommonLoad(Sheet("Other"), true));
        Assert.Empty(Broken.GetList());
    }

    /// <summary>
    /// Keeps the columns in the order given, which decides the field each one fills.
    /// </summary>
    private static Dictionary<string, OrderedDictionary<string, string?[]>> Sheet(string name, params (string Head, string?[] Cells)[] columns) =>
        new() { [name] = new(columns.Select(static column => KeyValuePair.Create(column.Head, column.Cells))) };
}

[Sheet("name", "more")]
public sealed class Kept : SheetTable<Kept>
{
    public string? name, more;
}

[Sheet("name", "size")]
public sealed class Broken : SheetTable<Broken>
{
    public string? name;
    public double size;
}

using System.Reflection;

namespace Solvira.Sheets;

/// <summary>Marks the class of a sheet, whose namespace is the document that has the sheet.</summary>
/// <param name="columns">The fields that are columns, in the order of the sheet.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SheetAttribute(params string[] columns) : Attribute
{
    internal static FieldInfo[] ColumnsOf(Type sheet) => [.. sheet.GetCustomAttribute<SheetAttribute>()!.Columns.Select(name => sheet.GetField(name)!)];

    public string[] Columns => columns;
}

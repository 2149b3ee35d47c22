namespace Velmora.Data;

/// <summary>
/// Maps a property of a record to a column of its table. Properties without this attribute or a derived one are not
/// stored; the table's manager sets them after loading.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public class CsvColumnAttribute(string? columnName = null) : Attribute
{
    /// <summary>Title of the column, or null if it is the name of the property.</summary>
    public string? ColumnName => columnName;
}

/// <summary>Maps an array to numbered columns: the column name followed by 1, 2, 3 ...</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CsvListAttribute(string columnName, int elementCount) : CsvColumnAttribute(columnName)
{
    public int ElementCount => elementCount;
}

/// <summary>Maps a nested record to the columns of its <see cref="CsvCompoundElementAttribute"/> properties.</summary>
public sealed class CsvCompoundTypeAttribute : CsvColumnAttribute;

/// <summary>Maps a property of a <see cref="CsvCompoundTypeAttribute"/> record to a column.</summary>
public sealed class CsvCompoundElementAttribute(string? columnName = null) : CsvColumnAttribute(columnName);

/// <summary>
/// Maps an array of at most nine nested records to numbered columns: those of their
/// <see cref="CsvCompoundListElementAttribute"/> properties, followed by 1, 2, 3 ...
/// </summary>
public sealed class CsvCompoundListAttribute(int elementCount) : CsvColumnAttribute
{
    public int ElementCount => elementCount;
}

/// <summary>Maps a property of a <see cref="CsvCompoundListAttribute"/> record to numbered columns.</summary>
public sealed class CsvCompoundListElementAttribute(string? columnName = null) : CsvColumnAttribute(columnName);

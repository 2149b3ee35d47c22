namespace Velmora.Data;

/// <summary>
/// A member that stands in a column of its table. Members without one of these attributes are made at load.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public class CsvColumnAttribute(string? columnName = null) : Attribute
{
    /// <summary>Null for a column that is called like the member.</summary>
    public string? ColumnName => columnName;
}

/// <summary>An array whose elements stand in numbered columns: the name and 1, 2, 3 ...</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CsvListAttribute(string columnName, int elementCount) : CsvColumnAttribute(columnName)
{
    public int ElementCount => elementCount;
}

/// <summary>
/// A record within the record. Its columns are those of its <see cref="CsvCompoundElementAttribute"/> members.
/// </summary>
public sealed class CsvCompoundTypeAttribute : CsvColumnAttribute;

public sealed class CsvCompoundElementAttribute(string? columnName = null) : CsvColumnAttribute(columnName);

/// <summary>An array of such records, at most nine. Their columns are numbered as well.</summary>
public sealed class CsvCompoundListAttribute(int elementCount) : CsvColumnAttribute
{
    public int ElementCount => elementCount;
}

public sealed class CsvCompoundListElementAttribute(string? columnName = null) : CsvColumnAttribute(columnName);

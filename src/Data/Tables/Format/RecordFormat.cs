using System.Linq.Expressions;
using System.Reflection;
using System.Text;

namespace Velmora.Data;

/// <summary>
/// Fingerprints of a property's name and type. The binary form begins with those of all columns, so a program whose
/// record has other columns recognizes the difference. They are the same in every process.
/// </summary>
public readonly record struct SchemaDefinition(uint NameHash, uint TypeHash)
{
    /// <summary>Returns the FNV-1a hash of a text.</summary>
    public static uint Fingerprint(string text) =>
        Encoding.UTF8.GetBytes(text).Aggregate(2166136261, (hash, value) => unchecked((hash ^ value) * 16777619));
}

/// <summary>
/// Reads and writes records as the attributes of their class describe them. Defines the binary form, its schema and the
/// columns of the CSV form.
/// </summary>
public sealed class RecordFormat<TRecord>
    where TRecord : class, new()
{
    public static RecordFormat<TRecord> Instance { get; } = new();

    readonly Column<TRecord>[] columns;

    // GetProperties returns the properties in the order of their declaration, those of a base class last. The binary
    // form depends on that order.
    RecordFormat()
    {
        columns =
        [
            .. from property in typeof(TRecord).GetProperties()
            let column = property.GetCustomAttribute<CsvColumnAttribute>()
            where column != null
            select CreateColumn(property, column),
        ];
        Schema = [.. columns.SelectMany(column => column.Schema)];
        MinSize = columns.Sum(column => column.MinSize);
    }

    public SchemaDefinition[] Schema { get; }

    /// <summary>Smallest number of bytes that a record takes in the binary form.</summary>
    public int MinSize { get; }

    internal IEnumerable<Cell<TRecord>> Cells => columns.SelectMany(column => column.Cells);

    /// <summary>Creates a record whose arrays and nested records exist, so that cells can be read into it.</summary>
    public TRecord CreateRecord()
    {
        var record = new TRecord();
        foreach (var column in columns)
            column.Prepare(record);
        return record;
    }

    /// <summary>Reads a record from the binary form.</summary>
    public TRecord Read(BufferStream stream)
    {
        var record = new TRecord();
        foreach (var column in columns)
            column.Read(stream, record);
        return record;
    }

    /// <summary>
    /// Does the same as <see cref="Read"/>, several times as fast. The first access takes some milliseconds to compile
    /// it.
    /// </summary>
    public Func<BufferStream, TRecord> CompiledReader => field ??= CompileReader();

    Func<BufferStream, TRecord> CompileReader()
    {
        var stream = Expression.Parameter(typeof(BufferStream));
        var record = Expression.Variable(typeof(TRecord));
        Expression[] steps =
        [
            Expression.Assign(record, Expression.New(typeof(TRecord))),
            .. columns.Select(column => column.CreateReadExpression(stream, record)),
            record,
        ];
        return Expression.Lambda<Func<BufferStream, TRecord>>(Expression.Block([record], steps), stream).Compile();
    }

    /// <summary>Writes a record to the binary form.</summary>
    public void Write(BufferStream stream, TRecord record)
    {
        foreach (var column in columns)
            column.Write(stream, record);
    }

    static Column<TRecord> CreateColumn(PropertyInfo property, CsvColumnAttribute column)
    {
        var type = property.PropertyType;
        return column switch
        {
            CsvListAttribute => New(typeof(ListColumn<,>), type.GetElementType()!, property, column),
            CsvCompoundListAttribute => New(typeof(CompoundListColumn<,>), type.GetElementType()!, property, column),
            CsvCompoundTypeAttribute => New(typeof(CompoundColumn<,>), type, property),
            _ when type.IsArray => throw new InvalidCsvFormatException("List is not defined"),
            _ when type.IsEnum || type == typeof(int) => new NumberColumn<TRecord>(property, column),
            _ => New(typeof(ValueColumn<,>), type, property, column),
        };

        static Column<TRecord> New(Type kind, Type value, params object[] arguments) =>
            (Column<TRecord>)Activator.CreateInstance(kind.MakeGenericType(typeof(TRecord), value), arguments)!;
    }
}

using System.Linq.Expressions;
using System.Reflection;
using System.Text;

namespace Velmora.Data;

/// <summary>The fingerprints of a member's name and type. They are the same in every process.</summary>
public readonly record struct SchemaDefinition(uint NameHash, uint TypeHash)
{
    /// <summary>FNV-1a.</summary>
    public static uint Fingerprint(string text) =>
        Encoding.UTF8.GetBytes(text).Aggregate(2166136261, (hash, value) => unchecked((hash ^ value) * 16777619));
}

/// <summary>
/// What the attributes of a record say about its table. The binary form, its schema and the columns of the text form
/// all come from here.
/// </summary>
public sealed class RecordFormat<TRecord>
    where TRecord : class, new()
{
    public static RecordFormat<TRecord> Instance { get; } = new();

    readonly Column<TRecord>[] columns;

    // Members come in the order in which they are written, those of a base class last; the binary form keeps it.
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

    /// <summary>No record takes fewer bytes.</summary>
    public int MinSize { get; }

    internal IEnumerable<Cell<TRecord>> Cells => columns.SelectMany(column => column.Cells);

    /// <summary>A record whose cells can be filled.</summary>
    public TRecord CreateRecord()
    {
        var record = new TRecord();
        foreach (var column in columns)
            column.Prepare(record);
        return record;
    }

    public TRecord Read(BufferStream stream)
    {
        var record = new TRecord();
        foreach (var column in columns)
            column.Read(stream, record);
        return record;
    }

    /// <summary>
    /// A reader made for this record alone. It is several times as fast, but takes milliseconds to make.
    /// </summary>
    public Func<BufferStream, TRecord> CompiledReader => field ??= CompileReader();

    Func<BufferStream, TRecord> CompileReader()
    {
        var (stream, record) = (Expression.Parameter(typeof(BufferStream)), Expression.Variable(typeof(TRecord)));
        Expression[] steps =
        [
            Expression.Assign(record, Expression.New(typeof(TRecord))),
            .. columns.Select(column => column.CreateReadExpression(stream, record)),
            record,
        ];
        return Expression.Lambda<Func<BufferStream, TRecord>>(Expression.Block([record], steps), stream).Compile();
    }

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

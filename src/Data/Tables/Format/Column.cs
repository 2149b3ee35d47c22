using System.Linq.Expressions;
using System.Reflection;

namespace Velmora.Data;

// A property of a record has one column object, which may stand for several columns of the CSV form. For example:
//
//     Property of GachaBase                          Column object                              CSV columns
//     [CsvColumn("gacha_id")] public int Id          NumberColumn<GachaBase>                    gacha_id
//     [CsvColumn("name")] public string Name         ValueColumn<GachaBase, string>             name
//     [CsvCompoundList(2)] public GachaCost[] Cost   CompoundListColumn<GachaBase, GachaCost>   gacha_type_1 and so on
//
// The beginning of such a table:
//
//     gacha_id,name,gacha_type_1,gacha_id_1,gacha_cost_1,gacha_type_2,gacha_id_2,gacha_cost_2
//     7,Casting,GOLD,0,100,ITEM,3,1
//
// TRecord is the type of the record; TValue or TItem is the type of the property or of its elements.
//
// To read the CSV form, Prepare first creates the array with two empty costs. Then the Cell of each title sets its
// value: the one of gacha_cost_1 passes "100" on to the cell gacha_cost_ of GachaCost, which sets Cost[0].Cost.
//
// The binary form has no titles. The columns read their values one after another: 4 bytes for the ID, a length of
// 2 bytes and the text for the name, and 12 bytes for each cost.

/// <summary>Parses a cell and sets the value in the record.</summary>
delegate void CellSetter<in TRecord>(TRecord record, ReadOnlySpan<char> cell);

/// <summary>
/// One column of the CSV form: its title, and how its cells are read into a record and written from it.
/// </summary>
sealed record Cell<TRecord>(string Title, CellSetter<TRecord> Set, Func<TRecord, string> Get);

/// <summary>Reads and writes one property of a record.</summary>
abstract class Column<TRecord>(string name, string type)
{
    public string Name => name;

    /// <summary>Fingerprints of the property for the schema of the binary form.</summary>
    public virtual IEnumerable<SchemaDefinition> Schema =>
        [new(SchemaDefinition.Fingerprint(name), SchemaDefinition.Fingerprint(type))];

    /// <summary>Smallest number of bytes that the property takes in the binary form.</summary>
    public abstract int MinSize { get; }

    public abstract IEnumerable<Cell<TRecord>> Cells { get; }

    public abstract void Read(BufferStream stream, TRecord record);
    public abstract void Write(BufferStream stream, TRecord record);

    /// <summary>Returns an expression that does the same as <see cref="Read"/>, for a compiled reader.</summary>
    public virtual Expression CreateReadExpression(Expression stream, Expression record) =>
        Expression.Call(Expression.Constant(this, typeof(Column<TRecord>)), nameof(Read), null, stream, record);

    /// <summary>Creates the arrays and nested records of a new record, into which its cells are read.</summary>
    public virtual void Prepare(TRecord record) { }
}

/// <summary>Base class of all columns, with access to the property.</summary>
abstract class Column<TRecord, TValue>(PropertyInfo property, string type) : Column<TRecord>(property.Name, type)
{
    protected readonly Func<TRecord, TValue> Get = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
    protected readonly Action<TRecord, TValue> Set = property.SetMethod!.CreateDelegate<Action<TRecord, TValue>>();
}

/// <summary>A property that is a single value.</summary>
class ValueColumn<TRecord, TValue>(PropertyInfo property, CsvColumnAttribute column)
    : Column<TRecord, TValue>(property, property.PropertyType.Name)
{
    readonly ValueFormat<TValue> format = ValueFormat.Get<TValue>(property.PropertyType);

    public override int MinSize => format.MinSize;
    public override IEnumerable<Cell<TRecord>> Cells =>
        [
            new(
                column.ColumnName ?? Name,
                (record, cell) => Set(record, format.Parse(cell)),
                record => format.Format(Get(record))
            ),
        ];

    public override void Read(BufferStream stream, TRecord record) => Set(record, format.Read(stream));

    public override void Write(BufferStream stream, TRecord record) => format.Write(stream, Get(record));
}

/// <summary>A property that is a number or an enum. Most are, so a compiled reader assigns them directly.</summary>
sealed class NumberColumn<TRecord>(PropertyInfo property, CsvColumnAttribute column)
    : ValueColumn<TRecord, int>(property, column)
{
    readonly PropertyInfo property = property;

    public override Expression CreateReadExpression(Expression stream, Expression record) =>
        Expression.Assign(
            Expression.Property(record, property),
            Expression.Convert(Expression.Call(stream, nameof(BufferStream.ReadS32), null), property.PropertyType)
        );
}

/// <summary>A property that is an array of values.</summary>
sealed class ListColumn<TRecord, TItem>(PropertyInfo property, CsvListAttribute list)
    : Column<TRecord, TItem[]>(property, $"{typeof(TItem).Name}[{list.ElementCount}]")
{
    readonly ValueFormat<TItem> format = ValueFormat.Get<TItem>(typeof(TItem));

    public override int MinSize => format.MinSize * list.ElementCount;
    public override IEnumerable<Cell<TRecord>> Cells =>
        Enumerable
            .Range(0, list.ElementCount)
            .Select(i => new Cell<TRecord>(
                $"{list.ColumnName}{i + 1}",
                (record, cell) => Get(record)[i] = format.Parse(cell),
                record => format.Format(Get(record)[i])
            ));

    public override void Prepare(TRecord record)
    {
        var items = new TItem[list.ElementCount];
        if (items is string[] texts)
            Array.Fill(texts, "");
        Set(record, items);
    }

    public override void Read(BufferStream stream, TRecord record)
    {
        var items = new TItem[list.ElementCount];
        for (int i = 0; i < items.Length; i++)
            items[i] = format.Read(stream);
        Set(record, items);
    }

    public override void Write(BufferStream stream, TRecord record)
    {
        foreach (var item in Get(record))
            format.Write(stream, item);
    }
}

/// <summary>A property that is a nested record.</summary>
sealed class CompoundColumn<TRecord, TItem>(PropertyInfo property)
    : Column<TRecord, TItem>(property, typeof(TItem).Name)
    where TItem : class, new()
{
    readonly RecordFormat<TItem> format = RecordFormat<TItem>.Instance;

    public override IEnumerable<SchemaDefinition> Schema => [.. format.Schema, .. base.Schema];
    public override int MinSize => format.MinSize;
    public override IEnumerable<Cell<TRecord>> Cells =>
        format.Cells.Select(inner => new Cell<TRecord>(
            inner.Title,
            (record, cell) => inner.Set(Get(record), cell),
            record => inner.Get(Get(record))
        ));

    public override void Prepare(TRecord record) => Set(record, format.CreateRecord());

    public override void Read(BufferStream stream, TRecord record) => Set(record, format.Read(stream));

    public override void Write(BufferStream stream, TRecord record) => format.Write(stream, Get(record));
}

/// <summary>A property that is an array of nested records.</summary>
/// <remarks>
/// The schema has only one entry for the whole array, so the name of the type includes the schema of the elements.
/// </remarks>
sealed class CompoundListColumn<TRecord, TItem>(PropertyInfo property, CsvCompoundListAttribute list)
    : Column<TRecord, TItem[]>(
        property,
        $"{typeof(TItem).Name}[{list.ElementCount}] {string.Concat(RecordFormat<TItem>.Instance.Schema)}"
    )
    where TItem : class, new()
{
    readonly RecordFormat<TItem> format = RecordFormat<TItem>.Instance;

    public override int MinSize => format.MinSize * list.ElementCount;
    public override IEnumerable<Cell<TRecord>> Cells =>
        from i in Enumerable.Range(0, list.ElementCount)
        from inner in format.Cells
        select new Cell<TRecord>(
            $"{inner.Title}{i + 1}",
            (record, cell) => inner.Set(Get(record)[i], cell),
            record => inner.Get(Get(record)[i])
        );

    public override void Prepare(TRecord record) => Set(record, CreateItems(_ => format.CreateRecord()));

    public override void Read(BufferStream stream, TRecord record) =>
        Set(record, CreateItems(_ => format.Read(stream)));

    public override void Write(BufferStream stream, TRecord record)
    {
        foreach (var item in Get(record))
            format.Write(stream, item);
    }

    TItem[] CreateItems(Func<int, TItem> createItem) => [.. Enumerable.Range(0, list.ElementCount).Select(createItem)];
}

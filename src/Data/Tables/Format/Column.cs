using System.Linq.Expressions;
using System.Reflection;

namespace Velmora.Data;

// An example: three members of GachaBase, the columns that they become, and the titles of their cells.
//
//     [CsvColumn("gacha_id")] public int Id          NumberColumn<GachaBase>                  gacha_id
//     [CsvColumn("name")] public string Name         ValueColumn<GachaBase, string>           name
//     [CsvCompoundList(2)] public GachaCost[] Cost   CompoundListColumn<GachaBase, GachaCost> gacha_type_1, gacha_id_1,
// gacha_cost_1, gacha_type_2 ...
//
//     gacha_id,name,gacha_type_1,gacha_id_1,gacha_cost_1,gacha_type_2,gacha_id_2,gacha_cost_2
//     7,Casting,GOLD,0,100,ITEM,3,1
//
// So TRecord is whose member it is, and TValue or TItem what the member holds.
// From the text form, Prepare first gives the new record two empty costs. Then each cell goes to the Cell of its title:
// "100" to gacha_cost_1, which takes Cost[0] and hands on to the cell gacha_cost_ of GachaCost, a number column itself.
// In the binary form there are no titles: each column reads its own bytes in turn, 4 for the number, 2 and the letters
// for the name, and twice 12 for the costs.

delegate void CellWriter<in TRecord>(TRecord record, ReadOnlySpan<char> cell);

/// <summary>One column of the text form: what it is called, and how a record takes and gives its cells.</summary>
sealed record Cell<TRecord>(string Title, CellWriter<TRecord> Set, Func<TRecord, string> Get);

/// <summary>A member of a record that stands in its table.</summary>
abstract class Column<TRecord>(string name, string type)
{
    public string Name => name;

    /// <summary>What the binary form tells about the member, so that readers know another version.</summary>
    public virtual IEnumerable<SchemaDefinition> Schema =>
        [new(SchemaDefinition.Fingerprint(name), SchemaDefinition.Fingerprint(type))];

    public abstract int MinSize { get; }
    public abstract IEnumerable<Cell<TRecord>> Cells { get; }

    public abstract void Read(BufferStream stream, TRecord record);
    public abstract void Write(BufferStream stream, TRecord record);

    /// <summary><see cref="Read"/> as a part of a compiled reader.</summary>
    public virtual Expression CreateReadExpression(Expression stream, Expression record) =>
        Expression.Call(Expression.Constant(this, typeof(Column<TRecord>)), nameof(Read), null, stream, record);

    /// <summary>Gives a new record what its cells are put into.</summary>
    public virtual void Prepare(TRecord record) { }
}

/// <summary>What all columns share: the way to the member.</summary>
abstract class Column<TRecord, TValue>(PropertyInfo property, string type) : Column<TRecord>(property.Name, type)
{
    protected readonly Func<TRecord, TValue> Get = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
    protected readonly Action<TRecord, TValue> Set = property.SetMethod!.CreateDelegate<Action<TRecord, TValue>>();
}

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

/// <summary>Most columns are numbers. A compiled reader takes them without a detour.</summary>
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

// The schema has one entry for the whole array, so its type names what the elements are made of.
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

using System.Numerics;

namespace Orrik.Host;

/// <summary>Children one after the other.</summary>
public abstract class Series : Container
{
    /// <summary>
    /// Where the children stand along the line when a set size leaves room; stretched, they spread over it.
    /// </summary>
    public Align Along
    {
        get;
        set => Set(ref field, value);
    } = Align.Center;

    private protected abstract bool Down { get; }

    private protected override Vector2 Measure(List<Cell> cells)
    {
        float along = Math.Max(0, cells.Count - 1) * Gap;
        float across = 0;
        foreach (var cell in cells)
        {
            var size = Turned(cell.Size);
            along += size.X;
            across = Math.Max(across, size.Y);
        }
        return Turned(new(along, across));
    }

    private protected override void Place(List<Cell> cells, Area room)
    {
        float left = (Down ? room.Height : room.Width) - Turned(Measure(cells)).X;
        float gap = Along == Align.Stretch && cells.Count > 1 ? Gap + Math.Max(0, left) / (cells.Count - 1) : Gap;
        float at = MathF.Round(Cell.StartOf(Along, 0, left)); // from the room's start
        foreach (var cell in cells)
        {
            float length = Turned(cell.Size).X;
            if (Down)
                cell.Put(room with { Top = room.Top - at, Bottom = room.Top - at - length }, Align, Align.Start);
            else
                cell.Put(room with { Left = room.Left + at, Right = room.Left + at + length }, Align.Start, Align);
            at += length + gap;
        }
    }

    Vector2 Turned(Vector2 size) => Down ? new(size.Y, size.X) : size;
}

/// <summary>Children side by side, from left to right.</summary>
public class Row : Series
{
    private protected override bool Down => false;
}

/// <summary>Children one below the other, from top to bottom.</summary>
public class Column : Series
{
    private protected override bool Down => true;
}

/// <summary>Children over each other.</summary>
public class Stack : Container
{
    private protected override Vector2 Measure(List<Cell> cells)
    {
        var size = Vector2.Zero;
        foreach (var cell in cells)
            size = Vector2.Max(size, cell.Size);
        return size;
    }

    private protected override void Place(List<Cell> cells, Area room)
    {
        foreach (var cell in cells)
            cell.Put(room, Align, Align);
    }
}

/// <summary>Cells of one size, in lines.</summary>
public class Grid : Container
{
    /// <summary>0 takes the widest child.</summary>
    public float CellWidth
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 takes the highest child.</summary>
    public float CellHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Cells in a line; 0 for one endless line.</summary>
    public int PerLine
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Lines go down (false) or to the right.</summary>
    public bool Sideways
    {
        get;
        set => Set(ref field, value);
    }

    private protected override bool TakesAll => true;

    private protected override Vector2 Measure(List<Cell> cells)
    {
        if (cells.Count == 0)
            return Vector2.Zero;
        int across = PerLine > 0 ? Math.Min(PerLine, cells.Count) : cells.Count;
        int lines = (cells.Count + across - 1) / across;
        var count = Sideways ? new Vector2(lines, across) : new(across, lines);
        return count * (SizeOf(cells) + new Vector2(Gap)) - new Vector2(Gap);
    }

    private protected override void Place(List<Cell> cells, Area room)
    {
        var size = SizeOf(cells);
        for (int i = 0; i < cells.Count; i++)
        {
            int across = PerLine > 0 ? i % PerLine : i;
            int line = PerLine > 0 ? i / PerLine : 0;
            var at = (Sideways ? new Vector2(line, across) : new(across, line)) * (size + new Vector2(Gap));
            cells[i].Put(room.Part(at, size), Align, Align);
        }
    }

    Vector2 SizeOf(List<Cell> cells)
    {
        var largest = Vector2.Zero;
        if (CellWidth <= 0 || CellHeight <= 0)
            foreach (var cell in cells)
                largest = Vector2.Max(largest, cell.Size);
        return new(CellWidth > 0 ? CellWidth : largest.X, CellHeight > 0 ? CellHeight : largest.Y);
    }
}

/// <summary>Columns as wide as their widest cell, lines as high as their highest.</summary>
public class Table : Container
{
    float[] widths = [];
    float[] heights = [];

    public int Columns
    {
        get;
        set => Set(ref field, Math.Max(1, value));
    } = 1;

    private protected override Vector2 Measure(List<Cell> cells)
    {
        int lines = (cells.Count + Columns - 1) / Columns;
        if (widths.Length != Columns)
            widths = new float[Columns];
        if (heights.Length != lines)
            heights = new float[lines];
        Array.Clear(widths);
        Array.Clear(heights);
        for (int i = 0; i < cells.Count; i++)
        {
            var size = cells[i].Size;
            widths[i % Columns] = Math.Max(widths[i % Columns], size.X);
            heights[i / Columns] = Math.Max(heights[i / Columns], size.Y);
        }
        int used = Math.Min(Columns, cells.Count);
        return new(widths.Sum() + Math.Max(0, used - 1) * Gap, heights.Sum() + Math.Max(0, lines - 1) * Gap);
    }

    private protected override void Place(List<Cell> cells, Area room)
    {
        var at = Vector2.Zero;
        for (int i = 0; i < cells.Count; i++)
        {
            int column = i % Columns;
            int line = i / Columns;
            cells[i].Put(room.Part(at, new(widths[column], heights[line])), Align, Align);
            at.X += widths[column] + Gap;
            if (column < Columns - 1)
                continue;
            at = new(0, at.Y + heights[line] + Gap);
        }
    }
}

using System.Numerics;

namespace Orrik.Host;

/// <summary>Children one after the other.</summary>
public abstract class LinearContainer : Container
{
    /// <summary>
    /// Where the children stand along the line when a set size leaves room; stretched, they spread over it.
    /// </summary>
    public Align MainAlign
    {
        get;
        set => Set(ref field, value);
    } = Align.Center;

    private protected abstract bool IsVertical { get; }

    private protected override Vector2 Measure(List<Cell> cells)
    {
        float length = Math.Max(0, cells.Count - 1) * Gap;
        float breadth = 0;
        foreach (var cell in cells)
        {
            var size = SwapIfVertical(cell.Size);
            length += size.X;
            breadth = Math.Max(breadth, size.Y);
        }
        return SwapIfVertical(new(length, breadth));
    }

    private protected override void Place(List<Cell> cells, Area area)
    {
        float freeLength = (IsVertical ? area.Height : area.Width) - SwapIfVertical(Measure(cells)).X;
        float isSpread =
            MainAlign == Align.Stretch && cells.Count > 1 ? Gap + Math.Max(0, freeLength) / (cells.Count - 1) : Gap;
        float at = MathF.Round(Cell.AlignStart(MainAlign, 0, freeLength)); // from the room's start
        foreach (var cell in cells)
        {
            float length = SwapIfVertical(cell.Size).X;
            if (IsVertical)
                cell.Place(area with { Top = area.Top - at, Bottom = area.Top - at - length }, Align, Align.Start);
            else
                cell.Place(area with { Left = area.Left + at, Right = area.Left + at + length }, Align.Start, Align);
            at += length + isSpread;
        }
    }

    Vector2 SwapIfVertical(Vector2 size) => IsVertical ? new(size.Y, size.X) : size;
}

/// <summary>Children side by side, from left to right.</summary>
public class Row : LinearContainer
{
    private protected override bool IsVertical => false;
}

/// <summary>Children one below the other, from top to bottom.</summary>
public class Column : LinearContainer
{
    private protected override bool IsVertical => true;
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

    private protected override void Place(List<Cell> cells, Area area)
    {
        foreach (var cell in cells)
            cell.Place(area, Align, Align);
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
    public int CellsPerLine
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Lines go down (false) or to the right.</summary>
    public bool FillsColumns
    {
        get;
        set => Set(ref field, value);
    }

    private protected override bool IncludesAllObjects => true;

    private protected override Vector2 Measure(List<Cell> cells)
    {
        if (cells.Count == 0)
            return Vector2.Zero;
        int cellsPerLine = CellsPerLine > 0 ? Math.Min(CellsPerLine, cells.Count) : cells.Count;
        int lines = (cells.Count + cellsPerLine - 1) / cellsPerLine;
        var count = FillsColumns ? new Vector2(lines, cellsPerLine) : new(cellsPerLine, lines);
        return count * (GetCellSize(cells) + new Vector2(Gap)) - new Vector2(Gap);
    }

    private protected override void Place(List<Cell> cells, Area area)
    {
        var size = GetCellSize(cells);
        for (int i = 0; i < cells.Count; i++)
        {
            int indexInLine = CellsPerLine > 0 ? i % CellsPerLine : i;
            int line = CellsPerLine > 0 ? i / CellsPerLine : 0;
            var index =
                (FillsColumns ? new Vector2(line, indexInLine) : new(indexInLine, line)) * (size + new Vector2(Gap));
            cells[i].Place(area.GetPart(index, size), Align, Align);
        }
    }

    Vector2 GetCellSize(List<Cell> cells)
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

    private protected override void Place(List<Cell> cells, Area area)
    {
        var position = Vector2.Zero;
        for (int i = 0; i < cells.Count; i++)
        {
            int column = i % Columns;
            int line = i / Columns;
            cells[i].Place(area.GetPart(position, new(widths[column], heights[line])), Align, Align);
            position.X += widths[column] + Gap;
            if (column < Columns - 1)
                continue;
            position = new(0, position.Y + heights[line] + Gap);
        }
    }
}

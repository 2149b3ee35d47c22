using System.Numerics;

namespace Orrik.Host;

/// <summary>Arranges children in a row or a column.</summary>
public abstract class LinearContainer : Container
{
    /// <summary>
    /// How the children are aligned along the row or column if there is more space than they need.
    /// <see cref="Align.Stretch"/> enlarges the gaps.
    /// </summary>
    public Align MainAlign
    {
        get;
        set => Set(ref field, value);
    } = Align.Center;

    /// <summary>Whether children are arranged from top to bottom.</summary>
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
        bool isSpread = MainAlign == Align.Stretch && cells.Count > 1;
        float gap = isSpread ? Gap + Math.Max(0, freeLength) / (cells.Count - 1) : Gap;
        float position = MathF.Round(Cell.AlignStart(MainAlign, 0, freeLength));
        foreach (var cell in cells)
        {
            float length = SwapIfVertical(cell.Size).X;
            if (IsVertical)
            {
                float top = area.Top - position;
                cell.Place(area with { Top = top, Bottom = top - length }, Align, Align.Start);
            }
            else
            {
                float left = area.Left + position;
                cell.Place(area with { Left = left, Right = left + length }, Align.Start, Align);
            }
            position += length + gap;
        }
    }

    /// <summary>Swaps width and height in columns, so that x is the direction of the children.</summary>
    Vector2 SwapIfVertical(Vector2 size) => IsVertical ? new(size.Y, size.X) : size;
}

/// <summary>Arranges children from left to right.</summary>
public class Row : LinearContainer
{
    private protected override bool IsVertical => false;
}

/// <summary>Arranges children from top to bottom.</summary>
public class Column : LinearContainer
{
    private protected override bool IsVertical => true;
}

/// <summary>Places all children on top of each other.</summary>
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

/// <summary>Arranges children in lines of cells of the same size.</summary>
public class Grid : Container
{
    /// <summary>The width of a cell. 0 uses the width of the widest child.</summary>
    public float CellWidth
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The height of a cell. 0 uses the height of the tallest child.</summary>
    public float CellHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The number of cells in a line. 0 puts all cells into one line.</summary>
    public int CellsPerLine
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the lines are columns, filled from top to bottom, instead of rows.</summary>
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
            var index = FillsColumns ? new Vector2(line, indexInLine) : new(indexInLine, line);
            cells[i].Place(area.GetPart(index * (size + new Vector2(Gap)), size), Align, Align);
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

/// <summary>
/// Arranges children in a table. Each column is as wide as its widest child, each row as high as its tallest one.
/// </summary>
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

using System.Numerics;

namespace Velmora;

/// <summary>
/// Arrangement of the cells in a list that is too long to have a cell for each row. The list consists of lines with one
/// or several cells each.
/// </summary>
/// <param name="LineStep">Distance between the centers of two lines.</param>
/// <param name="ColumnStep">Distance between the centers of two cells in a line.</param>
/// <param name="Columns">Number of cells in a line.</param>
/// <param name="IsHorizontal">Whether the list scrolls horizontally instead of vertically.</param>
public readonly record struct GridShape(float LineStep, float ColumnStep, int Columns = 1, bool IsHorizontal = false)
{
    /// <summary>Index of the line that is larger than the others by <see cref="ExpandedExtra"/>.</summary>
    public int ExpandedLine { get; init; }
    public float ExpandedExtra { get; init; }

    /// <summary>
    /// Calculates which row each cell shows, and where. A cell that leaves the view on one side is reused on the other
    /// side, and all other cells keep their row. The first row is at the origin.
    /// </summary>
    /// <param name="scroll">Distance between the start of the list and that of the visible part.</param>
    /// <param name="rows">Number of rows in the list.</param>
    /// <param name="cells">Receives the result for each cell.</param>
    public void PlaceCells(float scroll, int rows, Span<CellPlacement> cells)
    {
        int lines = cells.Length / Columns;
        int first = Math.Clamp(GetLineAt(scroll), 0, Math.Max(0, GetLineCount(rows) - lines));
        for (int line = first; line < first + lines; line++)
        {
            for (int column = 0; column < Columns; column++)
            {
                int row = line * Columns + column;
                int cell = line % lines * Columns + column;
                cells[cell] = row < rows ? new(row, GetPosition(line, column)) : CellPlacement.None;
            }
        }
    }

    /// <summary>Returns the length of a list with this number of rows.</summary>
    public float GetLength(int rows)
    {
        int lines = GetLineCount(rows);
        return lines * LineStep + (ExpandedLine < lines ? ExpandedExtra : 0);
    }

    /// <summary>Returns the distance of a line's center from the origin.</summary>
    public float GetLineCenter(int line)
    {
        float extra = 0;
        if (line == ExpandedLine)
            extra = ExpandedExtra / 2;
        else if (line > ExpandedLine)
            extra = ExpandedExtra;
        return line * LineStep + extra;
    }

    int GetLineCount(int rows) => (rows + Columns - 1) / Columns;

    /// <summary>Returns the index of the first visible line.</summary>
    int GetLineAt(float scroll)
    {
        int line = (int)MathF.Floor(scroll / LineStep);
        return line <= ExpandedLine
            ? line
            : Math.Max(ExpandedLine, (int)MathF.Floor((scroll - ExpandedExtra) / LineStep));
    }

    Vector2 GetPosition(int line, int column)
    {
        float along = GetLineCenter(line);
        float across = (column - (Columns - 1) / 2f) * ColumnStep; // Lines are centered across the list.
        return IsHorizontal ? new(along, -across) : new(across, -along);
    }
}

/// <summary>The row that a cell shows, and the position of the cell in the list.</summary>
public readonly record struct CellPlacement(int Row, Vector2 Position)
{
    /// <summary>Stands for a cell that shows no row and is hidden.</summary>
    public static CellPlacement None { get; } = new(-1, default);
}

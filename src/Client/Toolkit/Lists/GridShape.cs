using System.Numerics;

namespace Velmora;

/// <summary>
/// How far the cells of a long list stand apart along it and across it, and how many stand side by side. It runs down,
/// or sideways.
/// </summary>
public readonly record struct GridShape(float LineStep, float ColumnStep, int Columns = 1, bool IsHorizontal = false)
{
    /// <summary>A line that is longer than the others by so much.</summary>
    public int ExpandedLine { get; init; }
    public float ExpandedExtra { get; init; }

    /// <summary>
    /// Which row does each cell show, and where? The cells form a ring: one that leaves the view on one side comes back
    /// on the other, and all others keep their row. The first row stands at the origin.
    /// </summary>
    /// <param name="scroll">How far the list has left its start.</param>
    public static void PlaceCells(float scroll, int rows, in GridShape shape, Span<CellPlacement> cells)
    {
        int columns = shape.Columns;
        int lines = cells.Length / columns;
        int first = Math.Clamp(shape.GetLineAt(scroll), 0, Math.Max(0, shape.GetLineCount(rows) - lines));
        for (int line = first; line < first + lines; line++)
        for (int column = 0; column < columns; column++)
        {
            int row = line * columns + column;
            cells[line % lines * columns + column] =
                row < rows ? new(row, shape.GetPosition(line, column)) : CellPlacement.None;
        }
    }

    public float GetLength(int rows) =>
        GetLineCount(rows) * LineStep + (ExpandedLine < GetLineCount(rows) ? ExpandedExtra : 0);

    /// <summary>The middle of a line.</summary>
    public float GetLineCenter(int line) =>
        line * LineStep
        + (
            line < ExpandedLine ? 0
            : line == ExpandedLine ? ExpandedExtra / 2
            : ExpandedExtra
        );

    int GetLineCount(int rows) => (rows + Columns - 1) / Columns;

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
        float across = (column - (Columns - 1) / 2f) * ColumnStep; // a line stands around the list's middle
        return IsHorizontal ? new(along, -across) : new(across, -along);
    }
}

/// <summary>The row that a cell shows and its place in the list.</summary>
public readonly record struct CellPlacement(int Row, Vector2 Position)
{
    /// <summary>Shows nothing.</summary>
    public static CellPlacement None { get; } = new(-1, default);
}

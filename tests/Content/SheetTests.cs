/*
 * Parses small tables from strings and checks the cells read from them, and the message of a wrong
 * cell, which appears only once the cell is read as a color.
 */
using Velmora.Content;

namespace Velmora.Tests;

public class SheetTests
{
    [Fact]
    public void Tables_may_have_quoted_cells_short_rows_and_blank_lines()
    {
        var rows = Sheet.Parse("songs", "\uFEFFname,color,bpm\r\n\"Noa, \"\"Mira\"\"\",#ff0000,1.5\r\n\r\nSuni").Rows;
        Assert.Equal(2, rows.Count);
        Assert.Equal("Noa, \"Mira\"", rows[0]["NAME"]);
        Assert.Equal(1.5, rows[0].GetNumber("bpm"));
        Assert.Null(rows[1].GetColor("color"));
    }

    [Fact]
    public void Errors_name_the_row_and_column_of_an_invalid_cell()
    {
        // The header is row 1 and the blank line counts as row 2, so the cell is in row 3.
        var row = Sheet.Parse("stars.csv", "hair\n\nblue-ish\n").Rows[0];
        Assert.Equal(
            "stars.csv, row 3, hair: 'blue-ish' is not a valid color.",
            Assert.Throws<InvalidDataException>(() => row.GetColor("hair")).Message
        );
    }
}

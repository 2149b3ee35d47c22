/*
 * Turns the text days of a period into dates, once after loading, and checks days against them.
 * Until InitializeDateTime has run, a row has no limits and counts as valid on every day.
 */
using Orrik.Foundation;

namespace Velmora.Data;

partial class StartEndDate
{
    /// <summary>Returns whether the row is valid on a day.</summary>
    public bool IsValidOn(DateTime day) => StartDateTime <= day && day <= EndDateTime;

    /// <summary>Parses the period of every row.</summary>
    internal static void InitializeDateTime<T>(GameTable<T> table)
        where T : StartEndDate, new()
    {
        foreach (var row in table.Rows)
        {
            row.StartDateTime = ParseDay(row.StartDay) ?? DateTime.MinValue;
            row.EndDateTime = ParseDay(row.EndDay) ?? DateTime.MaxValue;

            // Only an empty text means no limit; one that isn't a date stops the loading with an
            // error for its row.
            DateTime? ParseDay(string text) =>
                text == ""
                    ? null
                    : text.TryParseDate() ?? throw table.CreateRowException(row, $"'{text}' is not a valid date");
        }
    }
}

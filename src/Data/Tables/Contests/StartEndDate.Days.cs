using System.Globalization;

namespace Velmora.Data;

partial class StartEndDate
{
    public bool Covers(DateTime day) => StartDateTime <= day && day <= EndDateTime;

    /// <summary>Reads both days of each row.</summary>
    internal static void InitializeDateTime<T>(GameTable<T> table) where T : StartEndDate, new()
    {
        foreach (var row in table.Rows)
        {
            row.StartDateTime = Day(row.StartDay) ?? DateTime.MinValue;
            row.EndDateTime = Day(row.EndDay) ?? DateTime.MaxValue;

            DateTime? Day(string text) => text == "" ? null
                : TryParseDay(text, out var day) ? day
                : throw table.Wrong(row, $"'{text}' is no day");
        }
    }

    internal static bool TryParseDay(string text, out DateTime day) =>
        DateTime.TryParseExact(text, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out day);
}

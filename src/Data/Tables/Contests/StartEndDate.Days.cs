using Orrik.Foundation;

namespace Velmora.Data;

partial class StartEndDate
{
    public bool Covers(DateTime day) => StartDateTime <= day && day <= EndDateTime;

    /// <summary>Reads both days of each row.</summary>
    internal static void InitializeDateTime<T>(GameTable<T> table)
        where T : StartEndDate, new()
    {
        foreach (var row in table.Rows)
        {
            row.StartDateTime = Day(row.StartDay) ?? DateTime.MinValue;
            row.EndDateTime = Day(row.EndDay) ?? DateTime.MaxValue;

            DateTime? Day(string text) =>
                text == "" ? null : text.TryParseDay() ?? throw table.Wrong(row, $"'{text}' is no day");
        }
    }
}

using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>
/// The weekdays on which something takes place. Tables contain them as seven letters, starting with Monday: "Y" for
/// yes.
/// </summary>
[TypeConverter(typeof(CustomDayOfWeekConverter))]
public sealed class CustomDayOfWeek(string? dowString)
{
    /// <summary>Whether it takes place on this day, from 0 for Monday to 6 for Sunday.</summary>
    public bool this[int day] => dowString?.Length == 7 && dowString[day] == 'Y';

    /// <summary>Whether it takes place on the weekday of this date.</summary>
    public bool Contains(DateTime date) => this[GetIndex(date)];

    /// <summary>Returns the weekday of a date, from 0 for Monday to 6 for Sunday.</summary>
    public static int GetIndex(DateTime date) => ((int)date.DayOfWeek + 6) % 7;

    /// <summary>Returns the Monday of the week to which a date belongs, at midnight.</summary>
    public static DateTime GetMonday(DateTime date) => date.Date.AddDays(-GetIndex(date));

    public bool Monday => this[0];
    public bool Tuesday => this[1];
    public bool Wednesday => this[2];
    public bool Thursday => this[3];
    public bool Friday => this[4];
    public bool Saturday => this[5];
    public bool Sunday => this[6];
}

public sealed class CustomDayOfWeekConverter : TypeConverterBase<CustomDayOfWeek>
{
    public override CustomDayOfWeek DoConvertFrom(string? text) => new(text);
}

using System.ComponentModel;
using System.Globalization;
using System.Numerics;
using Orrik.Foundation;

namespace Velmora.Tests;

public class ConverterTests
{
    [Theory]
    [InlineData(" yes ", true)]
    [InlineData("TRUE", true)]
    [InlineData("y", true)]
    [InlineData("1", true)]
    [InlineData("-1", true)]
    [InlineData("2", false)]
    [InlineData("no", false)]
    [InlineData("", false)]
    public void Flags_are_read_from_words_and_numbers(string text, bool expected) =>
        Assert.Equal(expected, (bool)Read<CustomBoolean>(text));

    [Theory]
    [InlineData("20240131235959", true, "2024-01-31T23:59:59")]
    [InlineData("0", false, "0001-01-01T00:00:00")]
    [InlineData("2024013123595", false, "0001-01-01T00:00:00")]
    public void Only_texts_with_14_digits_are_read_as_dates(string text, bool useDateTime, string expected)
    {
        var date = Read<CustomDateTime>(text);

        Assert.Equal(
            (useDateTime, DateTime.Parse(expected, CultureInfo.InvariantCulture)),
            (date.UseDateTime, date.DateTime)
        );
    }

    [Fact]
    public void A_text_with_14_digits_that_is_not_a_date_throws() =>
        Assert.Throws<FormatException>(() => Read<CustomDateTime>("20241331000000"));

    [Theory]
    [InlineData("YNNyNNY", "1000001")]
    [InlineData("YYYYYY", "0000000")]
    [InlineData("", "0000000")]
    public void Weekdays_are_read_from_seven_letters(string text, string expected)
    {
        var days = Read<CustomDayOfWeek>(text);

        bool[] all =
        [
            days.Monday,
            days.Tuesday,
            days.Wednesday,
            days.Thursday,
            days.Friday,
            days.Saturday,
            days.Sunday,
        ];
        Assert.Equal(expected, string.Concat(all.Select(day => day ? '1' : '0')));
    }

    [Theory]
    [InlineData(" 1.5 , -2,3e1", 1.5f, -2, 30)]
    [InlineData("1,2", 1, 2, 0)]
    [InlineData("x,2,3", 0, 2, 3)]
    [InlineData("NaN,2,3", 0, 2, 3)]
    [InlineData("1,2,3,4", 0, 0, 0)]
    [InlineData("7", 0, 0, 0)]
    [InlineData("", 0, 0, 0)]
    public void Positions_are_read_from_two_or_three_numbers(string text, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), Read<CustomVector3>(text));

    static T Read<T>(string text) => (T)TypeDescriptor.GetConverter(typeof(T)).ConvertFromString(text)!;
}

/*
 * Builds a pill-shaped row, adds a DropDown component to the row's object and returns that
 * component, not the row. Make gives the component callbacks for its looks: one builds the card,
 * one builds a line for an item through Line, and one switches the arrow whenever the list opens
 * or closes.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How a drop-down looks: a pill with the chosen text, and a card with all of them.</summary>
static class ChoiceLook
{
    public static DropDown Make(float width, string[] items)
    {
        var chosen = Text("", Theme.Text.Tab);
        var arrow = new Icon("down", Theme.Controls.MenuArrow, Theme.Ink);
        var pill = Row(0, Row(Theme.Marks.PillSize.Gap, new Icon("sort", Theme.Buttons.Icon, Theme.Ink), chosen), arrow)
            .Spread(width)
            .Sized(width, Theme.Marks.PillSize.Height)
            .Padded(Theme.Controls.MenuLinePadding, 0)
            .On(new Shape(0, 0, SKColors.White, Shape.Round).Ringed(new(3, Theme.Line)));

        var list = pill.Object.Add<DropDown>();
        list.Items.AddRange(items);
        list.Label = chosen;
        // Needs at least one item, because items[0] throws on an empty array.
        list.Set(items[0], tell: false);
        list.Padding = Theme.Controls.MenuPadding;
        list.CardLook = static () =>
            new Shape(0, 0, SKColors.White, Theme.Controls.MenuRadius) { Shadows = [Theme.Controls.MenuShadow] };
        // Takes the card's padding off both sides: with a width of 300 and a padding of 10, a line
        // would be 280 wide.
        list.ItemLook = (text, isChosen) => Line(text, isChosen, width - 2 * Theme.Controls.MenuPadding);
        list.OpenedOrClosed.Add(() => arrow.Name = list.IsOpen ? "up" : "down");
        return list;
    }

    static Row Line(string text, bool isChosen, float width)
    {
        var line = Row(0, Text(text, Theme.Text.Tab, isChosen ? Theme.Controls.MenuChosenInk : Theme.Ink))
            .Spread(width)
            .Sized(width, Theme.Controls.MenuLine)
            .Padded(Theme.Controls.MenuLinePadding, 0);
        return isChosen
            ? line.On(new(0, 0, Theme.Controls.MenuChosen, Theme.Controls.MenuLineRadius))
                .With(new Icon("check", Theme.Buttons.Icon, Theme.Controls.MenuChosenInk))
            : line;
    }
}

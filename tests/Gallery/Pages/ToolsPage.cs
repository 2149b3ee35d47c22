/*
 * Puts four developer components on titled cards, two by two. Build calls List, Field, Map and
 * Cards, which return finished widgets and share no state. The centres of the cards are 920 apart
 * across and 480 apart down, which leaves gaps of 60 and 40 between cards of 860 by 440.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Components for developers: a test list, a text field that only logs, the lines between quests on a map, and buttons
/// that open and close cards.
/// </summary>
sealed class ToolsPage : Page
{
    const float CardWidth = 860;
    const float CardHeight = 440;
    const float CellWidth = 760;
    const float CellHeight = 72;

    static readonly (float X, float Y)[] positions = [(-300, -80), (-110, 70), (110, -60), (300, 90)];

    protected override void Build() =>
        Object.With(
            new TitledCard("A list", CardWidth, CardHeight).At(-460, 240).With(List()),
            new TitledCard("A text field that only logs", CardWidth, CardHeight).At(460, 240).With(Field()),
            new TitledCard("A map", CardWidth, CardHeight).At(-460, -240).With(Map()),
            new TitledCard("Cards and their buttons", CardWidth, CardHeight).At(460, -240).With(Cards())
        );

    static VirtualList List()
    {
        // The list is 310 high and a row takes 72, so a little more than four of the 1,000 items
        // fit in view. A cell is 8 less high than its row, which leaves a gap between rows.
        var list = new VirtualList(CellWidth, 310, CellHeight, static () => new TestCell(CellWidth, CellHeight - 8)).At(
            0,
            -30
        );
        list.Show(Enumerable.Range(0, 1_000).Select(static _ => new ItemCellData { ImgName = "Item" }));
        return list;
    }

    static InputField Field()
    {
        var stub = new InputTraceStub();
        var field = Input(600, "Say something");
        // The text is read when the event fires, not when the handler is attached, so the stub
        // gets what has been typed.
        field.Input.Submitted += () => stub.Submit(field.Text);
        field.With(stub);
        return field;
    }

    static Widget Map()
    {
        Widget map = new();
        Widget lines = new();
        SceneObject[] quests =
        [
            .. positions.Select(static position =>
                new Shape(64, 64, Theme.Pink, Shape.Round).At(position.X, position.Y).Object
            ),
        ];
        map.With(lines);
        // The quests move under the map before the lines are made, so that they and the parent of
        // the lines share one coordinate system.
        foreach (var quest in quests)
            quest.Parent = map.Object;
        EpisodeExporterComponent.CreateLineBetweenQuestObjects(
            new()
            {
                quests = quests,
                lineParent = lines.Object,
                LineColor = Theme.SuccessColor,
            }
        );
        return map.At(0, -20);
    }

    static Column Cards()
    {
        var test = new ZQDUMMY_BtnPopupTEST();
        var both = Button("Open", ButtonStyles.Primary);
        var first = Button("Close first");
        var second = Button("Close second");
        var one = Card("First");
        var other = Card("Second");
        var cards = Row(20, one, other);
        // The Open button stands in both entries, so one click on it concerns both cards, while a
        // closing button belongs to a single card.
        test.inputs.AddRange([new(one.Object, both, first), new(other.Object, both, second)]);
        foreach (var button in (VL2ButtonDirection[])[both, first, second])
            button.OnClick(() => test.OnClick(button.Object));
        var column = Column(30, new Widget().Sized(600, 160).With(cards), Row(20, both, first, second));
        column.With(test);
        return column;

        static Widget Card(string name) => new Shape(240, 150, Theme.BoxColor, Theme.Cards.Radius).With(Text(name));
    }
}

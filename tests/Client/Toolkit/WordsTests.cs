using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Words from the string tables, colours by name, and texts that glide.</summary>
public sealed class WordsTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly (bool, IUIStringMapper, IPopupStringMapper) usual = (
        StringAccessor.IsOpened,
        StringAccessor.UI,
        StringAccessor.Popup
    );

    public WordsTests() =>
        (StringAccessor.UI, StringAccessor.Popup, StringAccessor.IsOpened) = (new Words(), new Words(), true);

    public void Dispose()
    {
        (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup) = usual;
        host.Dispose();
    }

    sealed record Words(string Id = "") : IPopupStringMapper, IPopupString
    {
        public string Title => Id + "\\ntitle";
        public string Text => Id + "\\ntext";
        public string PositiveButtonText => "yes";
        public string NegativeButtonText => "no";

        public IPopupString GetPopupString(string id) => new Words(id);

        public IPopupString? GetDefaultPopupString() => null;

        string IUIStringMapper.GetText(string id) => $"<{id}>";
    }

    [Fact]
    public void ALabelTakesItsWordsAtItsStartAndWhenItIsShownAgain()
    {
        var label = new Label().Localized(" HELLO ");
        host.Ui.With(label);
        Assert.Equal("", label.Text);
        host.Step();
        Assert.Equal("<HELLO>", label.Text);
        label.Text = "changed";
        label.Object.Active = false;
        label.Object.Active = true;
        Assert.Equal("<HELLO>", label.Text);
    }

    [Fact]
    public void TheLabelOfAFieldGivesItsWordsToTheEmptyField()
    {
        var input = new TextInput
        {
            Width = 300,
            Height = 60,
            Text = "typed",
        };
        input.Label.Localized("HINT");
        host.Ui.With(input);
        host.Step();
        Assert.Equal(("<HINT>", "typed", "typed"), (input.DefaultText, input.Text, input.Label.Text));
    }

    [Fact]
    public void APopupFillsAllItsLabelsOnceItHasStarted()
    {
        Label title = new();
        Label text = new();
        Label yes = new();
        Label no = new();
        var words = new VL2PopupLocalize
        {
            titleLabel = title,
            textLabel = text,
            positiveButtonLabels = [yes],
            negativeButtonLabels = [no],
        };
        host.Ui.With(words.With(title, text, yes, no));
        words.SetPopupStringKey("first");
        Assert.Equal("", title.Text);
        host.Step();
        Assert.Equal(("first\ntitle", "first\ntext", "yes", "no"), (title.Text, text.Text, yes.Text, no.Text));
        words.SetPopupStringKey("second");
        Assert.Equal("second\ntitle", title.Text);
    }

    [Fact]
    public void AColorSetTouchesWhatTheLabelShows()
    {
        var colors = new VL2LabelColorSet
        {
            colorPalette =
            [
                new("VOCAL", SKColors.Red)
                {
                    Outline8 = SKColors.Blue,
                    Shadow = SKColors.Green,
                    GradientTop = SKColors.Pink,
                },
                new("VOCAL", SKColors.Black),
            ],
        };
        Label plain = new();
        Label outlined = new() { Outline = (SKColors.White, 3), Gradient = (SKColors.White, SKColors.White) };
        Assert.True(colors.ApplyColorSet(plain, "VOCAL") && colors.ApplyColorSet(outlined, "VOCAL"));
        Assert.False(colors.ApplyColorSet(plain, "vocal"));
        Assert.Equal((SKColors.Red, null, null), (plain.Color, plain.Outline, plain.Gradient));
        Assert.Equal(
            ((SKColors.Blue, 3f), (SKColors.Pink, SKColors.White)),
            (outlined.Outline!.Value, outlined.Gradient!.Value)
        );
    }

    [Fact]
    public void AFontDrawsWithTheOneThatServesTheLanguage()
    {
        Font master = new("master");
        Font other = new("other");
        Font forAll = new("for all");
        Font forChinese = new("for cn");
        var switcher = new VL2FontSwitcher
        {
            languages =
            [
                new("en", new(master, forAll), new(other, forAll)),
                new("cn", new VL2FontSwitcher.FontEntry(master) { UseAssetBundleFont = true }, new(master, forChinese)),
            ],
        };
        switcher.UpdateFonts(LanguageDefine.Languages.cn);
        Assert.Equal((forChinese, forAll), (master.Substitute, other.Substitute));
        switcher.UpdateFonts(LanguageDefine.Languages.NotSet);
        Assert.Equal(forAll, master.Substitute);
    }

    [Theory]
    [InlineData(Pivot.Left), InlineData(Pivot.Center), InlineData(Pivot.Right)]
    public void ALongTextGlidesThroughItsLabelWithoutASeam(Pivot pivot)
    {
        var label = new Label("A song with a name that is far too long") { Width = 200, Pivot = pivot };
        var scroll = label.Object.Add<VL2LabelScroll>();
        host.Ui.With(label);
        host.Step();
        var copy = label.Object.Below<Panel>()!.Object.Below<Label>()!;
        Assert.False(label.IsOn);
        float start = copy.Object.X;
        host.Step(1.9);
        Assert.Equal(start, copy.Object.X);

        // The text reaches over the whole label wherever it stands, and comes back to where it was.
        float lowest = start;
        float jump = 0;
        for (int i = 0; i < 600; i++)
        {
            float before = copy.Object.X;
            host.Step();
            Assert.True(
                CopyLeft() <= -100 && CopyLeft() + copy.PrintedSize.Width >= 100,
                $"{CopyLeft()} {copy.PrintedSize.Width}"
            );
            lowest = Math.Min(lowest, copy.Object.X);
            jump = Math.Max(jump, copy.Object.X - before);
        }
        Assert.InRange(jump, 400, 900);
        Assert.InRange(start - lowest, jump - 5, jump + 5);

        Clock.Scale = 0;
        start = copy.Object.X;
        label.Color = Theme.Pink.WithAlpha(100); // its row is locked meanwhile
        host.Step();
        Assert.Equal((start, label.Color), (copy.Object.X, copy.Color));
        label.Text = "Short";
        host.Step();
        Assert.Equal((true, ""), (label.IsOn, copy.Text));

        // Where the copy begins, seen from the label's middle.
        float CopyLeft() =>
            copy.Object.WorldPosition.X + copy.Box.Left - (label.Object.WorldPosition.X + label.Box.MidX);
    }

    [Fact]
    public void ThingsBesideALabelComeAndGoWithItsText()
    {
        var (label, plate, echo) = (new Label("Hi"), new SceneObject(), new Label());
        var follower = label.Object.Add<EmptyTextFollower>();
        follower.ListObject.Add(plate);
        var copy = echo.Object.Add<ZQ2_LabelTextDuplicator>();
        copy.Target_Label = label;
        host.Ui.With(label, echo);
        label.Text = "";
        Assert.False(plate.Active);
        label.Text = "Back";
        copy.DuplicateNow();
        Assert.Equal((true, "Back"), (plate.Active, echo.Text));
    }
}

/*
 * Checks what labels and their helper components show, mostly by placing them under a test host,
 * stepping frames and reading the result. The constructor replaces the static string accessors
 * with fakes whose results contain the requested id, and the cleanup restores them. Several tests
 * look before and after the first step, because localizing and scrolling only begin once a
 * component has started.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Labels with localized texts, named colors, fonts by language, and scrolling texts.</summary>
public sealed class LabelTextTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    /// <summary>
    /// Field initializers run before the constructor body, so this captures the accessors before
    /// the fakes replace them.
    /// </summary>
    readonly (bool, IUIStringMapper, IPopupStringMapper) original = (
        StringAccessor.IsOpened,
        StringAccessor.UI,
        StringAccessor.Popup
    );

    public LabelTextTests()
    {
        StringAccessor.UI = new FakeStrings();
        StringAccessor.Popup = new FakeStrings();
        StringAccessor.IsOpened = true;
    }

    public void Dispose()
    {
        (StringAccessor.IsOpened, StringAccessor.UI, StringAccessor.Popup) = original;
        host.Dispose();
    }

    /// <summary>
    /// One type serves as both mappers and as the popup string. The titles and texts contain a
    /// backslash followed by an n, not a line break, so a test can check that a popup turns
    /// "first\\ntitle" into two lines.
    /// </summary>
    sealed record FakeStrings(string Id = "") : IPopupStringMapper, IPopupString
    {
        public string Title => Id + "\\ntitle";
        public string Text => Id + "\\ntext";
        public string PositiveButtonText => "yes";
        public string NegativeButtonText => "no";

        public IPopupString GetPopupString(string id) => new FakeStrings(id);

        public IPopupString? GetDefaultPopupString() => null;

        string IUIStringMapper.GetText(string id) => $"<{id}>";
    }

    [Fact]
    public void A_label_is_localized_at_its_start_and_when_it_is_shown_again()
    {
        // The spaces around the id must be trimmed before the lookup, as the result is "<HELLO>".
        // Showing the label again repeats the lookup and overwrites a text set in the meantime.
        var label = new Label().Localized(" HELLO ");
        host.UiRoot.With(label);
        Assert.Equal("", label.Text);
        host.Step();
        Assert.Equal("<HELLO>", label.Text);
        label.Text = "changed";
        label.Object.Active = false;
        label.Object.Active = true;
        Assert.Equal("<HELLO>", label.Text);
    }

    [Fact]
    public void Localizing_the_label_of_a_text_field_sets_its_placeholder()
    {
        var input = new TextInput
        {
            Width = 300,
            Height = 60,
            Text = "typed",
        };
        // The label of a text field displays what was typed, so a localized text written into it
        // would replace the input. It has to go to the placeholder instead.
        input.Label.Localized("HINT");
        host.UiRoot.With(input);
        host.Step();
        Assert.Equal(("<HINT>", "typed", "typed"), (input.Placeholder, input.Text, input.Label.Text));
    }

    [Fact]
    public void A_popup_localizes_all_its_labels_once_it_has_started()
    {
        Label title = new();
        Label text = new();
        Label yes = new();
        Label no = new();
        var localizer = new VL2PopupLocalize
        {
            titleLabel = title,
            textLabel = text,
            positiveButtonLabels = [yes],
            negativeButtonLabels = [no],
        };
        host.UiRoot.With(localizer.With(title, text, yes, no));
        // A key set before the start is kept and applied in the first frame. Once the localizer
        // has started, a new key takes effect at once, so the second key below needs no step.
        localizer.SetPopupStringKey("first");
        Assert.Equal("", title.Text);
        host.Step();
        Assert.Equal(("first\ntitle", "first\ntext", "yes", "no"), (title.Text, text.Text, yes.Text, no.Text));
        localizer.SetPopupStringKey("second");
        Assert.Equal("second\ntitle", title.Text);
    }

    [Fact]
    public void A_color_set_only_changes_effects_that_the_label_has()
    {
        // Both entries have the same name, and the first one wins: the label turns red, not black.
        // The entry sets only the top of the gradient, so an outlined label keeps its white bottom
        // color and its outline width of 3, while a plain label gets neither effect. Names are
        // case-sensitive.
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
    public void A_font_is_substituted_by_the_font_for_the_language()
    {
        Font master = new("master");
        Font other = new("other");
        Font forAll = new("for all");
        Font forChinese = new("for cn");
        // The "cn" list has no entry for the second font, which therefore takes its substitute
        // from "en". The entry with UseAssetBundleFont names no substitute and must not hide the
        // later one for the same font. A language that is not set also falls back to "en".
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
    public void A_long_text_scrolls_through_its_label_without_a_gap(Pivot pivot)
    {
        var label = new Label("A song with a name that is far too long") { Width = 200, Pivot = pivot };
        var scroll = label.Object.Add<VL2LabelScroll>();
        host.UiRoot.With(label);
        host.Step();
        var scrollingCopy = label.Object.FindInChildren<Panel>()!.Object.FindInChildren<Label>()!;
        // The label itself is switched off while its copy scrolls in its place; otherwise the text
        // would be drawn twice.
        Assert.False(label.IsOn);
        float start = scrollingCopy.Object.X;
        // The copy rests at its start for at least this long before it moves.
        host.Step(1.9);
        Assert.Equal(start, scrollingCopy.Object.X);

        // The text always covers the whole label, and returns to where it started.
        float minX = start;
        // The copy moves to the left, so the only large step to the right is its return to the
        // start. That jump has to equal the distance scrolled, start - minX, or the text would
        // visibly shift; the tolerance of 5 allows for movement in whole frames.
        float maxJump = 0;
        for (int i = 0; i < 600; i++)
        {
            float before = scrollingCopy.Object.X;
            host.Step();
            Assert.True(
                GetCopyLeft() <= -100 && GetCopyLeft() + scrollingCopy.TextSize.Width >= 100,
                $"{GetCopyLeft()} {scrollingCopy.TextSize.Width}"
            );
            minX = Math.Min(minX, scrollingCopy.Object.X);
            maxJump = Math.Max(maxJump, scrollingCopy.Object.X - before);
        }
        Assert.InRange(maxJump, 400, 900);
        Assert.InRange(start - minX, maxJump - 5, maxJump + 5);

        // Stops the scrolling, so that an unchanged position proves that a new color reaches the
        // copy without restarting it.
        Clock.Scale = 0;
        start = scrollingCopy.Object.X;
        label.Color = Theme.Pink.WithAlpha(100); // As when its row is locked.
        host.Step();
        Assert.Equal((start, label.Color), (scrollingCopy.Object.X, scrollingCopy.Color));
        // This text fits into the width of 200, so the label shows itself again and the copy is
        // emptied.
        label.Text = "Short";
        host.Step();
        Assert.Equal((true, ""), (label.IsOn, scrollingCopy.Text));

        // Left edge of the copy, seen from the center of the label.
        float GetCopyLeft() =>
            scrollingCopy.Object.WorldPosition.X
            + scrollingCopy.PaintBounds.Left
            - (label.Object.WorldPosition.X + label.PaintBounds.MidX);
    }

    [Fact]
    public void Objects_beside_a_label_are_only_active_while_it_has_a_text()
    {
        var label = new Label("Hi");
        var background = new SceneObject();
        var duplicate = new Label();
        var follower = label.Object.Add<EmptyTextFollower>();
        follower.ListObject.Add(background);
        var duplicator = duplicate.Object.Add<ZQ2_LabelTextDuplicator>();
        duplicator.Target_Label = label;
        host.UiRoot.With(label, duplicate);
        // The follower reacts to the change itself, with no frame in between, while the duplicator
        // is told to copy below.
        label.Text = "";
        Assert.False(background.Active);
        label.Text = "Back";
        duplicator.DuplicateNow();
        Assert.Equal((true, "Back"), (background.Active, duplicate.Text));
    }
}

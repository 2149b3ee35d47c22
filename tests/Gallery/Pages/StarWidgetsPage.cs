/*
 * Shows the widgets that describe one star next to a grid of list cells in different states. Build
 * creates a star with a costume, passes her to the skill and value widgets, and then fills one
 * slot for each item that the iterator Cells yields. Both halves take their stars from the same
 * SampleGame, which the page owns and disposes in Destroyed.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Small widgets about stars: skills, values, the handicap of a stage, and the cells of lists in all their states.
/// </summary>
sealed class StarWidgetsPage : Page
{
    const float Width = 780;

    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build()
    {
        // The costume has to be assigned before the updates below, because the costume frame is
        // filled from mira.CostumeBase.
        var mira = game.CreateStar(1, 5, 44);
        ((UserCharacter)mira.UserCharacter).CostumeBase = game.Tables.CostumeManager.GetCostume(101);
        var normal = new NormalSkillFrame(Width, hasArrow: true);
        var leader = new LeaderSkillFrame(Width);
        var special = new SpecialSkillFrame(Width);
        var costume = new CostumeSkillFrame(Width);
        // Two frames share one row: each is 780 / 2 - 7 = 383 wide, which leaves 14 of the full
        // width for the gap between them.
        var notes = new StarStatComponent(Width / 2 - 7, 96);
        var bonus = new ElementBonusFrame(Width / 2 - 7, 96);
        var element = new StarElementComponent();
        var handicap = new HandicapInfoComponent();
        normal.UpdateUI(mira);
        leader.UpdateUI(mira);
        special.UpdateUI(mira);
        costume.UpdateUI(mira.CostumeBase);
        notes.UpdateUI(mira);
        bonus.UpdateUI(mira);
        element.UpdateUI(mira);
        // The handicap takes a type instead of a star, so it doesn't depend on mira.
        handicap.UpdateUI(HandicapType.SKILL);

        var cells = Grid(4, 24);
        foreach (var data in Cells())
        {
            var slot = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.DeckChange);
            slot.SetData(data);
            cells.With(slot);
        }
        Object.With(
            Card(
                    Width + 56,
                    960,
                    Row(Theme.Gap, element, handicap),
                    Row(Theme.ListGap, notes, bonus),
                    normal,
                    leader,
                    special,
                    costume
                )
                .At(-490, 0),
            Card(900, 960, cells).At(430, 0)
        );
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>
    /// Runs step by step while the loop in Build asks for the next cell, and creates stars on the
    /// way, so the game must stay alive until the loop ends.
    /// </summary>
    IEnumerable<ReuseCharacterSlotData> Cells()
    {
        // The lesson began an hour ago and ends in two hours by the server's time, so it is under
        // way whenever the page opens. The dates are stored as text, hence the formatting.
        var now = ServerTimeHelper.GetTime();
        var pupil = game.CreateStar(135, 3, 18);
        ((UserCharacter)pupil.UserCharacter).StaffTrainingStartDate = now.AddHours(-1).FormatDateTime();
        ((UserCharacter)pupil.UserCharacter).StaffTrainingEndDate = now.AddHours(2).FormatDateTime();
        var normal = ReuseCharacterSlot.SlotState.Normal;
        // This is the one cell without a star. Its CharacterData stays unset, so the slot must not
        // rely on it in this state.
        yield return new() { SlotState = ReuseCharacterSlot.SlotState.Remove };
        // The performance is a delegate that returns a fixed 2480. It isn't calculated from the
        // star.
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(1, 6, 60, awakened: true),
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Performance,
            Performance = static () => 2480,
            Check = true,
        };
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(2, 5, 7),
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
            Selected = true,
        };
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(220, 4, 36),
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Property,
        };
        // Dimming and its reason are separate flags. This cell and the next combine BlackOut with
        // a reason, the one after them is dimmed without any, and the cell with OutCheck has a
        // reason but isn't dimmed.
        yield return new()
        {
            SlotState = normal,
            CharacterData = pupil,
            ScheduleCheck = true,
            BlackOut = true,
        };
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(107, 4, 38),
            TouringCheck = true,
            BlackOut = true,
        };
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(5, 4, 20),
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Name,
            BlackOut = true,
        };
        yield return new()
        {
            SlotState = normal,
            CharacterData = game.CreateStar(352, 4, 20),
            OutCheck = true,
        };
        // The last two cells have equal stars, so that they differ in nothing but their SlotState.
        yield return new()
        {
            SlotState = ReuseCharacterSlot.SlotState.DotNormal,
            CharacterData = game.CreateStar(103, 3, 1),
        };
        yield return new()
        {
            SlotState = ReuseCharacterSlot.SlotState.DotNone,
            CharacterData = game.CreateStar(103, 3, 1),
        };
    }
}

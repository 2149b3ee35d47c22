using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Raises the grade of a star who has reached her highest level. She starts again at level 1. The number of helpers
/// that this uses up is equal to her current grade, and they have the same grade.
/// </summary>
sealed class StarRoomSceneStarUpgradeClassUpView : GrowthCard, IGrowthView
{
    const int MaxGradeBeforeAwakening = 5;
    const float GradeSize = 52;
    const float SlotSize = 92;
    const float SlotRadius = 26;

    readonly GradeStars currentGrade = new(GradeSize);
    readonly GradeStars nextGrade = new(GradeSize);
    readonly Label currentLevel = Text("", 32, OldValueColor);
    readonly Label nextLevel = Text("", 32, NewValueColor);
    readonly Row slots = new() { Gap = Theme.ListGap };
    readonly List<StarFaceTile> faces = [];

    public StarRoomSceneStarUpgradeClassUpView(StarRoomSceneStarUpgradePage page)
        : base(page)
    {
        AddContents(
            "STARROOM_GRADE".UiLocalize(),
            CreateChangeRow(
                Column(4, currentGrade, currentLevel).AlignStart(),
                Column(4, nextGrade, nextLevel).AlignStart()
            ),
            slots
        );
        Notes.Object.Active = false;
        for (int i = 0; i < MaxHelpers; i++)
        {
            var face = new StarFaceTile(SlotSize, SlotRadius);
            face.Grade.Object.Active = false;
            faces.Add(face);
            slots.With(
                new Shape(SlotSize, SlotSize, Theme.BoxColor, SlotRadius).With(
                    new Icon("plus", Theme.BadgeStyles.RewardPlusSize, Theme.Controls.CheckboxBorderColor),
                    face
                )
            );
        }
    }

    /// <summary>The number of helpers that the next grade requires.</summary>
    public int MaxHelpers => StarRecord.Grade;
    public string ButtonText => "STARROOM_CLASSUP_TITLE".UiLocalize();

    IUserCharacter StarRecord => Star.UserCharacter;
    int MaxGrade => SceneData.Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", 0);
    int Price => StarRecord.Grade < MaxGrade ? Growth.GetEveolutionCost(StarRecord.Grade, StarRecord.StatUpLevel) : 0;

    public void Show()
    {
        int next = Math.Min(StarRecord.Grade + 1, MaxGrade);
        currentGrade.Set(StarRecord.Grade, StarRecord.IsAwaken);
        nextGrade.Set(next, StarRecord.IsAwaken);
        currentLevel.Text = $"{LevelText.Format(StarRecord.Level)}/{Growth.GetMaxLevel(StarRecord.Grade)}";
        nextLevel.Text = $"{LevelText.Format(1)}/{Growth.GetMaxLevel(next)}";
    }

    public GrowthOffer OnCheckCharacter(IReadOnlyList<ReuseCharacterSlotData> helpers)
    {
        for (int i = 0; i < faces.Count; i++)
        {
            faces[i].Object.Active = i < helpers.Count;
            if (i < helpers.Count)
                faces[i].Show(helpers[i].CharacterData!);
            faces[i].Grade.Object.Active = false;
        }
        return new(Price, helpers.Count == StarRecord.Grade, IsFull: false);
    }

    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price) =>
        GrowthChecks.ConfirmRareHelpers(
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade),
            () => CheckAndSend(helpers, price),
            Page.EndGrowth
        );

    void CheckAndSend(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        if (StarRecord.Grade == MaxGradeBeforeAwakening && !StarRecord.IsAwaken)
            GrowthChecks.ShowRejection("CLASSUP_NOTI_AFTER_EVOLUTION", Page.EndGrowth);
        else if (!Star.IsMaxLevel())
            GrowthChecks.ShowRejection("CLASSUP_NOENTRY_NOTMAXLEVEL", Page.EndGrowth);
        else
            GrowthChecks.CheckGold(SceneData.UserStatusMapper, price, () => Send(helpers, price), Page.EndGrowth);
    }

    void Send(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        int previousNote = Star.GetNote();
        new WebRequest2()
            .evolutionCharacter(StarRecord.CharacterInvenId, GetInvenIds(helpers), price)
            .SendWithReply(hasSucceeded =>
            {
                if (!hasSucceeded)
                {
                    Page.EndGrowth();
                    return;
                }
                Page.NotifyCountChanged();
                if (Page.IsAlive)
                    Page.NestedTrack.Show(
                        StarClassUpResultPopup.Create(Star, Star.GetNote() - previousNote, Page.Close)
                    );
            });
    }
}

using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A star at her last level rises to the next grade, and begins there anew. As many others of her grade leave for it as
/// it says.
/// </summary>
sealed class StarRoomSceneStarUpgradeClassUpView : GrowthCard, IGrowthView
{
    const int LastSleepingGrade = 5;
    const float GradeSize = 52;
    const float PlaceSize = 92;
    const float PlaceRadius = 26;

    readonly GradeMark currentGrade = new(GradeSize);
    readonly GradeMark nextGrade = new(GradeSize);
    readonly Label currentLevel = Text("", 32, Was);
    readonly Label nextLevel = Text("", 32, Becomes);
    readonly Row places = new() { Gap = Theme.ListGap };
    readonly List<StarFace> faces = [];

    public StarRoomSceneStarUpgradeClassUpView(StarRoomSceneStarUpgradePage page)
        : base(page)
    {
        Furnish(
            "STARROOM_GRADE".UiLocalize(),
            Change(Column(4, currentGrade, currentLevel).AlignStart(), Column(4, nextGrade, nextLevel).AlignStart()),
            places
        );
        Notes.Object.Active = false;
        for (int i = 0; i < Limit; i++)
        {
            var face = new StarFace(PlaceSize, PlaceRadius);
            face.Grade.Object.Active = false;
            faces.Add(face);
            places.With(
                new Shape(PlaceSize, PlaceSize, Theme.Box, PlaceRadius).With(
                    new Icon("plus", Theme.Marks.GiftPlus, Theme.Controls.CheckLine),
                    face
                )
            );
        }
    }

    /// <summary>Her grade says how many it takes.</summary>
    public int Limit => Now.Grade;
    public string Verb => "STARROOM_CLASSUP_TITLE".UiLocalize();

    IUserCharacter Now => Star.UserCharacter;
    int Ceiling => Room.Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", 0);
    int Price => Now.Grade < Ceiling ? Growth.GetEveolutionCost(Now.Grade, Now.StatUpLevel) : 0;

    public void Show()
    {
        int next = Math.Min(Now.Grade + 1, Ceiling);
        currentGrade.Set(Now.Grade, Now.IsAwaken);
        nextGrade.Set(next, Now.IsAwaken);
        currentLevel.Text = $"{LevelText.Of(Now.Level)}/{Growth.GetMaxLevel(Now.Grade)}";
        nextLevel.Text = $"{LevelText.Of(1)}/{Growth.GetMaxLevel(next)}";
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
        return new(Price, helpers.Count == Now.Grade, IsFull: false);
    }

    public void Grow(IReadOnlyList<ReuseCharacterSlotData> helpers, int price) =>
        GrowthSteps.ConfirmRare(
            helpers.Select(static helper => helper.CharacterData!.UserCharacter.Grade),
            () =>
            {
                if (Now.Grade == LastSleepingGrade && !Now.IsAwaken)
                    GrowthSteps.Refuse("CLASSUP_NOTI_AFTER_EVOLUTION", Page.Free);
                else if (!Star.IsMaxLevel())
                    GrowthSteps.Refuse("CLASSUP_NOENTRY_NOTMAXLEVEL", Page.Free);
                else
                    GrowthSteps.Afford(Room.UserStatusMapper, price, () => Send(helpers, price), Page.Free);
            },
            Page.Free
        );

    void Send(IReadOnlyList<ReuseCharacterSlotData> helpers, int price)
    {
        int note = Star.GetNote();
        new WebRequest2()
            .evolutionCharacter(Now.CharacterInvenId, NumbersOf(helpers), price)
            .Ask(hasGrown =>
            {
                if (!hasGrown)
                {
                    Page.Free();
                    return;
                }
                Page.TellCount();
                if (Page.Alive)
                    Page.NestedTrack.Show(StarClassUpResultPopup.Create(Star, Star.GetNote() - note, Page.Close));
            });
    }
}

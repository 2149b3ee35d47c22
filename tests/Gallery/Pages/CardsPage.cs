/*
 * Fills the widgets of cards with sample data, to show how the Apply and Show methods present it.
 * Build puts five titled cards in a row above one wide card with rewards. Each of the methods
 * Star, Song, Stage, Package and Staff follows the same path: it gets or builds a data object,
 * creates empty labels and images, lets the Apply methods fill them, and returns them in a column.
 * The data comes from the tables of a SampleGame that lives as long as the page, with some values
 * made up here.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// One card each for a star, a song, a stage, a package and a teacher, and a reward of each type to tap.
/// </summary>
sealed class CardsPage : Page
{
    /// <summary>
    /// Five cards take 5 × 345.6 = 1728, which leaves 96 of the 1824 of the rewards card for four
    /// gaps. The two rows are therefore equally wide if Theme.Gap is 24.
    /// </summary>
    const float CardWidth = 345.6f;
    /// <summary>
    /// Width for texts that may need several lines; it leaves 55.6 of the card, or 27.8 on each
    /// side.
    /// </summary>
    const float InnerWidth = 290;

    /// <summary>
    /// The length of this array is also passed to the grid as its first argument, so a new entry
    /// changes the layout too: twelve entries leave each at most 1824 / 12 = 152.
    /// </summary>
    static readonly (RewardType Type, int Id, int Value)[] rewards =
    [
        (RewardType.RT_CHARACTER, 1, 3),
        (RewardType.RT_CHARACTER_DETAIL, 1, 1),
        (RewardType.RT_CHARACTER_PIECE, 107, 20),
        (RewardType.RT_COSTUME, 101, 1),
        (RewardType.RT_SONG, 2, 1),
        (RewardType.RT_GOLD, 0, 12_000),
        (RewardType.RT_PRISMPOINT, 0, 300),
        (RewardType.RT_STAMINA, 0, 50),
        (RewardType.RT_ITEM, 1, 3),
        (RewardType.RT_EXP, 0, 450),
        (RewardType.RT_CONTENTS, 1, 1),
        (RewardType.RT_ITEM, 999_999, 1),
    ];

    /// <summary>
    /// Created with the page, because Build already reads its tables, and disposed in Destroyed.
    /// </summary>
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build() =>
        Object.With(
            Row(
                    Theme.Gap,
                    Titled("Star", Star()),
                    Titled("Song", Song()),
                    Titled("Stage", Stage()),
                    Titled("Package", Package()),
                    Titled("Staff", Staff())
                )
                .At(0, 170),
            Card(1824, 280, SmallText("Rewards"), Grid(rewards.Length, 0, [.. rewards.Select(Reward)]))
                .Aligned(Align.Center)
                .At(0, -300)
        );

    /// <summary>
    /// The root outlives this page, so GetOrAdd reuses a manager that is already there instead of
    /// adding another on each visit.
    /// </summary>
    protected override void Started() => SceneObject.Root.GetOrAdd<RoutineTaskManager>();

    protected override void Destroyed() => game.Dispose();

    static Column Titled(string title, Component card) =>
        Card(CardWidth, 620, SmallText(title), card).Aligned(Align.Center);

    Column Star()
    {
        var star = game.CreateStar(135, 5, 44);
        StarCard card = new() { State = StarState.Main };
        Label skill = Text("", Theme.FontSizes.Small);
        Label text = Message("", InnerWidth);
        Label exp = SmallText("");
        card.Show(star, showName: true);
        skill.ApplySkillName(SkillNameType.A, star);
        text.ApplySkillDesc(star);
        text.Size = Theme.FontSizes.Small;
        exp.ApplyExpPerMaxExp(star, game.Tables.CharacterManager);
        return Column(14, card, skill, text, exp);
    }

    Column Song()
    {
        // Song 1 has to exist in the sample tables: the color of its element is read below, which
        // would fail on null.
        var song = game.Tables.SongManager.GetSongBase(1)!;
        var jacket = Jacket(240);
        Label name = Text("");
        Label artist = SmallText("");
        // The text color is computed from the same element color that fills the chip, so the two
        // must be changed together.
        Label element = Text("", Theme.FontSizes.Chip, Contrast.GetTextColor(song.Element.GetColor()));
        jacket.ApplyAlbumJacketTexture(song);
        name.ApplyName(song);
        artist.ApplyArtistName(song);
        element.ApplyElementName(song);
        return Column(
            14,
            jacket,
            name,
            artist,
            new IconLabel(
                Theme.BadgeStyles.ChipSize,
                song.Element.GetColor(),
                new Icon(song.Element.GetIcon(), Theme.BadgeStyles.ChipIconSize),
                element
            )
        );
    }

    Column Stage()
    {
        var song = game.Tables.SongManager.GetSongBase(3)!;
        // Joins the player's side of a stage, from SampleStage, with its definition. It comes
        // before the labels because the difficulty chip takes its color from the definition.
        var stage = new StageData(
            new SampleStage(),
            new StageBase
            {
                Song = song,
                Difficulty = StageDifficulty.SD_HARD,
                Comment = "The tide sings along.",
                Goals = [new() { GoalType = StageGoal.StageGoalType.GL_SCORE_MORE, GoalValue = 60_000 }],
            }
        );
        Label difficulty = Text("", Theme.FontSizes.Chip, Contrast.GetTextColor(stage.StageBase.Difficulty.GetColor()));
        Label name = Text("");
        Label comment = SmallText("");
        Label goal = SmallText("");
        Label score = Title("");
        Label cost = Text("");
        var jacket = Jacket(150);
        jacket.ApplyAlbumJacketTexture(stage);
        difficulty.ApplyDifficulty(stage);
        name.ApplySongName(stage);
        comment.ApplyComment(stage);
        // Index 0 refers to the only entry of Goals above, so that list must not become empty.
        goal.ApplyGoalDesc(stage, new StageGoalTexts(), 0);
        score.ApplyBestScore(stage);
        cost.ApplyStaminaCost(stage);
        return Column(
            14,
            jacket,
            new IconLabel(Theme.BadgeStyles.ChipSize, stage.StageBase.Difficulty.GetColor(), null, difficulty),
            name,
            comment,
            goal,
            score,
            Row(8, RoundIcon("bolt", Theme.SuccessColor), cost)
        );
    }

    Column Package()
    {
        var tables = game.Tables.ShopManager;
        // Both lookups use id 203, so that the shop entry and the contents belong together. The
        // record is made up: one of three allowed purchases.
        var item = new ShopItemData
        {
            ShopUI = tables.GetShopUI(203),
            PackageBase = tables.GetPackageBase(203),
            UserPackageCycleRecord = new() { Count = 1, LimitCount = 3 },
        };
        var icon = new Image { Width = 170, Height = 170 };
        var price = new BuyButton(260);
        Label name = Message("", InnerWidth);
        Label subtitle = SmallText("");
        Label bought = SmallText("");
        icon.ApplyIcon(item);
        name.Size = Theme.FontSizes.Small;
        name.Bold = true;
        name.ApplyNameWithSubText(item);
        subtitle.ApplySubName(item);
        bought.ApplyShopCycleRecord(item);
        price.Show(item);
        return Column(16, icon, name, subtitle, bought, price);
    }

    Column Staff()
    {
        var staff = new StaffData { StaffBase = game.Tables.StaffManager.GetStaffBase(134)! };
        var face = Jacket(200);
        Label type = Text("");
        Label title = SmallText("");
        Label rank = Title("");
        Label time = SmallText("");
        Label cost = Text("");
        face.ApplyThumbnail(staff.StaffBase);
        type.ApplyTypeLabel(staff);
        // The color set is added to the object of the type label itself. Its key is fixed, so it
        // does not follow the type if another teacher is chosen above.
        type.Object.Add<VL2LabelColorSet>().ApplyColorSet(type, "VOCAL_EXP");
        title.ApplyStaffExp(staff.StaffBase.Type);
        rank.SetStaffRank(staff.StaffBase.Grade);
        // A fixed sample time, since the data object above is given nothing but its StaffBase.
        time.SetStaffTime(5400);
        cost.ApplySellCost(staff);
        return Column(
            12,
            face,
            Text(staff.StaffBase.Name),
            rank,
            type,
            title,
            time,
            Row(8, RoundIcon("G", Theme.Gold), cost)
        );
    }

    /// <summary>
    /// Hands the data to the slot by a direct call, because nothing else on this page would notify
    /// it.
    /// </summary>
    static MissionRewardSlot Reward((RewardType Type, int Id, int Value) reward)
    {
        var slot = new MissionRewardSlot(showName: true);
        slot.OnPropertyChanged(VL2Util.MakeRewardData(reward.Type, reward.Id, reward.Value));
        return slot;
    }

    /// <summary>
    /// Returns a square with rounded corners but no picture. The caller must fill it: Song and
    /// Stage with an album jacket, Staff with a portrait.
    /// </summary>
    static Image Jacket(float size) =>
        new()
        {
            Width = size,
            Height = size,
            Radius = Theme.Cards.Radius,
        };

    /// <summary>
    /// Stands in for the player's progress at a completed stage. The record is created once per
    /// instance, so each read of Record returns the same object.
    /// </summary>
    sealed class SampleStage : ICommonUserStage
    {
        public int StageId => 1;
        public StageState State => StageState.ST_COMPLETED;
        public IGameRecord? Record { get; } = new GameStageRecord { Score = 842_190 };
        public int RequiredTicketCount => 10;
    }
}

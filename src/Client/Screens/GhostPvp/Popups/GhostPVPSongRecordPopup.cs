using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the player's records that others can challenge, by difficulty and element, with the deck that achieved each of
/// them.
/// </summary>
public sealed class GhostPVPSongRecordPopup : ContestPopup
{
    const string GuideImage = "00135_rue_a";
    const float ListTop = 12;
    const float ChipsRight = 120;
    const float UnselectedAlpha = 0.35f;

    static readonly ElementType[] elements = [ElementType.EL_VOCAL, ElementType.EL_DANCE, ElementType.EL_SESSION];
    static readonly Gradient sideColor = new(
        180,
        (0, Theme.Rgb(0x2f6de8)),
        (0.5f, Theme.Rgb(0x8fd0ff)),
        (1, Theme.Rgb(0x2f6de8))
    );

    readonly HashSet<ElementType> filteredElements = [.. elements];
    readonly TabBar difficulties = Tabs([
        .. ContestRules.Difficulties.Select(StageDifficultyConverter.ToDescriptionString),
    ]);
    readonly Label emptyLabel = Text(
        "GHOSTPVP_NO_RECORDS".UiLocalize(),
        Theme.FontSizes.Message,
        Theme.SecondaryTextColor
    );
    VirtualList list = null!;

    public IReadOnlyList<GhostPvpSongRecordListData> ShownRecords { get; private set; } = [];

    public void OnDifficultyValueChange(StageDifficulty difficulty) =>
        difficulties.SelectedIndex = ContestRules.Difficulties.ToList().IndexOf(difficulty);

    public void OnElementToggleValueChange(ElementType element)
    {
        if (!filteredElements.Remove(element))
            filteredElements.Add(element);
        UpdateRecordList();
    }

    public override void OnInitialize()
    {
        difficulties.Changed.Add(UpdateRecordList);
        UpdateRecordList();
    }

    protected override void Build()
    {
        var sheet = new SplitSheet(SplitSheet.CreatePortrait(GuideImage, sideColor, "CONTESTS_RECORDS".UiLocalize()));
        list = RankingRow.CreateList(
            sheet.ContentArea.Height - ListTop,
            static () => new GhostPVPSongRecordListItemSlot()
        );
        sheet.Header.With(difficulties);
        sheet.ContentArea.With(list.At(RankingRow.RowGap / 2, -ListTop / 2), emptyLabel);
        sheet.With(
            Row(Theme.ListGap, [.. elements.Select(CreateElementChip)]).AnchoredInParent(top: 37, right: ChipsRight)
        );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    IconLabel CreateElementChip(ElementType element)
    {
        var chip = Chip(element.GetIcon(), CharacterBaseExtension.GetDisplayName(element), element.GetColor());
        chip.Object.GetOrAdd<Trigger>()
            .Clicked.Add(() =>
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
                OnElementToggleValueChange(element);
                chip.Alpha = filteredElements.Contains(element) ? 1 : UnselectedAlpha;
            });
        return chip;
    }

    void UpdateRecordList()
    {
        ShownRecords = MakeFilteredList(ContestRules.Difficulties[difficulties.SelectedIndex]);
        emptyLabel.Object.Active = ShownRecords.Count == 0;
        list.Show(ShownRecords);
    }

    /// <summary>
    /// Returns the records for a difficulty and the selected elements. Songs that the tables do not contain are left
    /// out.
    /// </summary>
    List<GhostPvpSongRecordListData> MakeFilteredList(StageDifficulty difficulty) =>
        [
            .. from record in GetParam<GhostPVPSongRecordPopupParam>().RecordList
            let song = Tables.SongManager.GetSongBase(record.SongId)
            where record.Difficulty == difficulty && song != null && filteredElements.Contains(song.Element)
            select CreateRow(record, song),
        ];

    GhostPvpSongRecordListData CreateRow(PvpRecord record, SongBase song)
    {
        var deckInfo = record.DeckInfo;
        deckInfo.RemoveUnknown(Tables.CharacterManager);
        var deck = UserDeckInfo.FromWebResponse(deckInfo);
        return new()
        {
            Song = song,
            Score = record.Score,
            Deck = deck,
            DeckPower = Player.DeckManager.GetDeckPower(deck, song.Element),
            DeckCharacters =
            [
                .. (deck?.CharacterInfoList ?? []).Select(star =>
                    star == null ? null : Player.CharacterManager.GetUserCharacterData(star)
                ),
            ],
        };
    }
}

/// <summary>Row of a record: song, score and deck.</summary>
public sealed class GhostPVPSongRecordListItemSlot
    : SceneHostReuseSlot<GhostPvpSongRecordListData, GhostPVPSongRecordListItemSlot>
{
    const float JacketSize = 78;
    const float FaceSize = 76;
    const float FaceRadius = 22;
    const float FaceGap = 12;
    const float SongWidth = 360;
    const float ScoreWidth = 260;

    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = Theme.Lists.ListRowImageRadius,
    };
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Body,
        Color = Theme.TextColor,
        MaxWidth = SongWidth,
    };
    readonly Label deckPowerLabel = SmallText("");
    readonly Label scoreLabel = Text("", RankingRow.ValueSize);
    readonly Shape[] starFrames =
    [
        .. Enumerable
            .Range(0, StarDeckPresetData.Slots)
            .Select(static _ => new Shape(FaceSize, FaceSize, Theme.BoxColor, FaceRadius)),
    ];
    readonly StarFaceTile[] faces =
    [
        .. Enumerable.Range(0, StarDeckPresetData.Slots).Select(static _ => new StarFaceTile(FaceSize, FaceRadius)),
    ];

    /// <summary>Badges with the number of boosts that the stars' note values have received.</summary>
    readonly StarStatUpLevelComponent[] boostBadges = new StarStatUpLevelComponent[StarDeckPresetData.Slots];

    public override void OnSetData(GhostPvpSongRecordListData? row)
    {
        if (row?.Song is not { } song)
            return;
        name.ApplyName(song);
        jacket.ApplyAlbumJacketTexture(song);
        scoreLabel.Text = $"{row.Score:N0}";
        deckPowerLabel.Text = $"{row.DeckPower:N0}";
        for (int i = 0; i < faces.Length; i++)
        {
            var star = row.DeckCharacters.ElementAtOrDefault(i);
            faces[i].Object.Active = star != null;
            boostBadges[i].Object.Active = star != null;
            if (star != null)
            {
                faces[i].Show(star);
                boostBadges[i].ApplyStatUpLevel(star);
            }
            bool isLeader = star != null && row.Deck?.LeaderCharacter == i + 1;
            starFrames[i].Shadows = isLeader ? [new(0, 0, Theme.Gold) { Spread = Theme.Cards.ThinOutlineWidth }] : [];
        }
    }

    protected override void Build()
    {
        for (int i = 0; i < faces.Length; i++)
        {
            var boostCount = Text("", Theme.FontSizes.Smallest, SKColors.White);
            var badge = new IconLabel(Theme.BadgeStyles.PieceCountSize, Theme.SecondaryGradient, null, boostCount)
            {
                Pivot = Pivot.TopRight,
            }.At(FaceSize / 2 + Theme.BadgeStyles.BadgeBorderWidth, FaceSize / 2 + Theme.BadgeStyles.BadgeBorderWidth);
            boostBadges[i] = badge.Object.Add<StarStatUpLevelComponent>();
            boostBadges[i].StatUpLevelLabel = boostCount;
            starFrames[i].With(faces[i], badge);
        }
        var background = new Shape(0, 0, SKColors.White, Theme.Lists.StarRadius);
        background.ApplyStyle(Theme.Missions.Open);
        background.Object.Add<Trigger>().Clicked.Add(() => Debug.Log($"Clicked record {Index}"));
        var texts = new Column { Width = SongWidth }
            .AlignStart()
            .With(name, Row(8, new Icon("deck", Theme.FontSizes.Small, Theme.Controls.InputHintColor), deckPowerLabel));
        Object.With(
            new Row()
                .Spread(RankingRow.RowWidth)
                .Sized(RankingRow.RowWidth, RankingRow.RowHeight)
                .Padded(12, 0, Theme.Gap, 0)
                .WithBackground(background)
                .With(
                    Row(
                        Theme.Gap,
                        new Shape(JacketSize, JacketSize, Theme.BoxColor, Theme.Lists.ListRowImageRadius).With(jacket),
                        texts
                    ),
                    new Row { Width = ScoreWidth, MainAlign = Align.End }.With(scoreLabel),
                    Row(FaceGap, starFrames)
                )
        );
    }
}

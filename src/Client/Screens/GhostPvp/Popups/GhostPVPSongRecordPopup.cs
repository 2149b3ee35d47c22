using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's own records, which others meet: by difficulty and element, each with the deck that played it.
/// </summary>
public sealed class GhostPVPSongRecordPopup : ContestPopup
{
    const string Keeper = "00135_rue_a";
    const float ListTop = 12;
    const float ChipsRight = 120;
    const float OffAlpha = 0.35f;

    static readonly ElementType[] elements = [ElementType.EL_VOCAL, ElementType.EL_DANCE, ElementType.EL_SESSION];
    static readonly Gradient color = new(
        180,
        (0, Theme.Rgb(0x2f6de8)),
        (0.5f, Theme.Rgb(0x8fd0ff)),
        (1, Theme.Rgb(0x2f6de8))
    );

    readonly HashSet<ElementType> filteredElements = [.. elements];
    readonly TabBar difficulties = Tabs([
        .. Contests.Difficulties.Select(StageDifficultyConverter.ToDescriptionString),
    ]);
    readonly Label nothing = Text("GHOSTPVP_NO_RECORDS".UiLocalize(), Theme.Text.Message, Theme.SoftInk);
    LongList list = null!;

    public IReadOnlyList<GhostPvpSongRecordListData> Shown { get; private set; } = [];

    public void OnDifficultyValueChange(StageDifficulty difficulty) =>
        difficulties.Chosen = Contests.Difficulties.ToList().IndexOf(difficulty);

    public void OnElementToggleValueChange(ElementType element)
    {
        if (!filteredElements.Remove(element))
            filteredElements.Add(element);
        UpdateRecordList();
    }

    public override void OnInitialize()
    {
        foreach (var record in Told<GhostPVPSongRecordPopupParam>().RecordList)
            record.DeckInfo.KeepKnown(Tables.CharacterManager);
        difficulties.Changed.Add(UpdateRecordList);
        UpdateRecordList();
    }

    protected override void Build()
    {
        var sheet = new FigureSheet(FigureSheet.Figure(Keeper, color, "CONTESTS_RECORDS".UiLocalize()));
        list = PlaceRow.List(sheet.Room.Height - ListTop, static () => new GhostPVPSongRecordListItemSlot());
        sheet.Head.With(difficulties);
        sheet.Room.With(list.At(PlaceRow.RowGap / 2, -ListTop / 2), nothing);
        sheet.With(Row(Theme.ListGap, [.. elements.Select(ElementChip)]).Inside(top: 37, right: ChipsRight));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    Mark ElementChip(ElementType element)
    {
        var chip = Chip(element.Icon(), CharacterBaseExtension.NameOf(element), element.Color());
        chip.Object.Need<Trigger>()
            .Clicked.Add(() =>
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
                OnElementToggleValueChange(element);
                chip.Alpha = filteredElements.Contains(element) ? 1 : OffAlpha;
            });
        return chip;
    }

    void UpdateRecordList()
    {
        Shown = MakeFilteredList(Contests.Difficulties[difficulties.Chosen]);
        nothing.Object.Active = Shown.Count == 0;
        list.Show(Shown);
    }

    /// <summary>Songs that the tables don't know have no element, and are not shown.</summary>
    List<GhostPvpSongRecordListData> MakeFilteredList(StageDifficulty difficulty) =>
        [
            .. from record in Told<GhostPVPSongRecordPopupParam>().RecordList
            let song = Tables.SongManager.GetSongBase(record.SongId)
            where record.Difficulty == difficulty && song != null && filteredElements.Contains(song.Element)
            let deck = UserDeckInfo.FromWebResponse(record.DeckInfo)
            select new GhostPvpSongRecordListData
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
            },
        ];
}

/// <summary>One of these records.</summary>
public sealed class GhostPVPSongRecordListItemSlot
    : SceneHostReuseSlot<GhostPvpSongRecordListData, GhostPVPSongRecordListItemSlot>
{
    const float Jacket = 78;
    const float FaceSize = 76;
    const float FaceGap = 12;
    const float SongWidth = 360;
    const float ScoreWidth = 260;

    readonly Image jacket = new()
    {
        Width = Jacket,
        Height = Jacket,
        Radius = Theme.Lists.LinePictureRadius,
    };
    readonly Label name = new()
    {
        Size = Theme.Text.Body,
        Color = Theme.Ink,
        MaxWidth = SongWidth,
    };
    readonly Label deckPowerLabel = Small("");
    readonly Label scoreLabel = Text("", PlaceRow.ValueSize);
    readonly Shape[] places =
    [
        .. Enumerable
            .Range(0, StarDeckPresetData.Slots)
            .Select(static _ => new Shape(FaceSize, FaceSize, Theme.Box, Theme.Text.Small)),
    ];
    readonly StarFace[] faces =
    [
        .. Enumerable.Range(0, StarDeckPresetData.Slots).Select(static _ => new StarFace(FaceSize, Theme.Text.Small)),
    ];

    /// <summary>How often each was practised.</summary>
    readonly StarStatUpLevelComponent[] practised = new StarStatUpLevelComponent[StarDeckPresetData.Slots];

    public override void OnSetData(GhostPvpSongRecordListData? row)
    {
        if (row?.Song is not { } song)
            return;
        name.ApplyName(song);
        jacket.ApplyAlbumJacketTexture(song);
        (scoreLabel.Text, deckPowerLabel.Text) = ($"{row.Score:N0}", $"{row.DeckPower:N0}");
        for (int i = 0; i < faces.Length; i++)
        {
            var star = row.DeckCharacters.ElementAtOrDefault(i);
            faces[i].Object.Active = star != null;
            practised[i].Object.Active = star != null;
            if (star != null)
            {
                faces[i].Show(star);
                practised[i].ApplyStatUpLevel(star);
            }
            places[i].Shadows =
                star != null && row.Deck?.LeaderCharacter == i + 1
                    ? [new(0, 0, Theme.Gold) { Spread = Theme.Cards.ThinRing }]
                    : [];
        }
    }

    protected override void Build()
    {
        for (int i = 0; i < faces.Length; i++)
        {
            var steps = Text("", Theme.Text.Smallest, SKColors.White);
            var badge = new Mark(Theme.Marks.PieceCount, Theme.Cool, null, steps) { Pivot = Pivot.TopRight }.At(
                FaceSize / 2 + Theme.Marks.BadgeRing,
                FaceSize / 2 + Theme.Marks.BadgeRing
            );
            practised[i] = badge.Object.Add<StarStatUpLevelComponent>();
            practised[i].StatUpLevelLabel = steps;
            places[i].With(faces[i], badge);
        }
        var plate = new Shape(0, 0, SKColors.White, Theme.Lists.StarRadius);
        plate.Wear(Theme.Missions.Open);
        plate.Object.Add<Trigger>().Clicked.Add(() => Debug.Log($"{Index}"));
        var words = new Column { Width = SongWidth }
            .AlignStart()
            .With(name, Row(8, new Icon("deck", Theme.Text.Small, Theme.Controls.InputHint), deckPowerLabel));
        Object.With(
            new Row()
                .Spread(PlaceRow.RowWidth)
                .Sized(PlaceRow.RowWidth, PlaceRow.RowHeight)
                .Padded(12, 0, Theme.Gap, 0)
                .On(plate)
                .With(
                    Row(
                        Theme.Gap,
                        new Shape(Jacket, Jacket, Theme.Box, Theme.Lists.LinePictureRadius).With(jacket),
                        words
                    ),
                    new Row { Width = ScoreWidth, Along = Align.End }.With(scoreLabel),
                    Row(FaceGap, places)
                )
        );
    }
}

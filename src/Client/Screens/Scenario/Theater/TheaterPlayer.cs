using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Plays a theater scene: a short dialogue between the stars of a group. Each tap shows the next line, and the popup
/// closes after the last one.
/// </summary>
[TemplatePath("Prefabs/Scenario/TheaterPlayer")]
[LoadingBlockDefinition(typeof(TheaterPlayerLoadingBlock))]
public sealed partial class TheaterPlayer : DataPopup
{
    /// <summary>The speaker number that stands for the narrator.</summary>
    const int Narrator = 99;
    const double MoveSeconds = 0.25;

    IReadOnlyList<TheaterScript> script = [];
    int scriptPos;
    bool isLoaded;
    Routine? moveRoutine;
    Routine? effectRoutine;

    TheaterPlayerInitData Data => (TheaterPlayerInitData)InitData!;

    public void OnClickNext()
    {
        if (!isLoaded || moveRoutine is { IsDone: false } || effectRoutine is { IsDone: false })
            return;
        if (++scriptPos < script.Count)
        {
            ShowLine();
            return;
        }
        Debug.Log("!END SCENARIO!");
        Close();
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.PauseBGM(VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Theater01, VL2MusicChannelType.OutgameBgm2);
        Run(CoPlayTheater());
    }

    protected override void OnClose()
    {
        VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        VL2AudioPlayer.ResumeBGM(VL2MusicChannelType.OutgameBgm1);
    }

    IEnumerator<object?> CoPlayTheater()
    {
        theaterName.Text = Data.GroupName;
        if (Data.TheaterMapper.GetTheater(Data.TheaterId) is not { } theater)
        {
            Debug.LogWarning($"There is no theater {Data.TheaterId}");
            Close();
            yield break;
        }
        for (int i = 0; i < Math.Min(theater.Characters.Length, TheaterStage.Slots); i++)
            if (GetStar(theater, i + 1) is { } star)
                stage.AddStar(i, star);

        IReadOnlyList<TheaterScript>? loaded = null;
        Data.TheaterMapper.LoadTheaterScriptAsync(Data.TheaterId, lines => loaded = lines);
        while (loaded == null)
            yield return null;
        script = loaded;
        isLoaded = true;
        if (script.Count == 0)
            yield break;
        MoveStars(script[0]);
        ShowLine();
    }

    void ShowLine()
    {
        var line = script[scriptPos];
        var theater = Data.TheaterMapper.GetTheater(Data.TheaterId)!;
        stage.ShowLine(line.Speaker == Narrator ? "" : line.Name, GetStar(theater, line.Speaker), line.Talk);
        stage.HighlightSpeaker(line.Speaker - 1);
        moveRoutine = Run(CoCharAnimation(line));
        effectRoutine = Run(
            stage.CoScreenFX(
                window,
                new(line.EFX_Shake, line.EFX_Flash, line.EFX_WhiteOut, line.EFX_BlackOut, line.EFX_Init)
            )
        );
    }

    /// <param name="speaker">Number of the speaker in the scene, starting with 1.</param>
    NewCharacterBase? GetStar(TheaterBase theater, int speaker) =>
        Data.CharacterMapper.GetCharacterBase(theater.Characters.ElementAtOrDefault(speaker - 1));

    void MoveStars(TheaterScript line, double? seconds = null)
    {
        for (int slot = 0; slot < TheaterStage.Slots; slot++)
            if (stage.IsOccupied(slot))
                stage.Move(
                    slot,
                    line.Layers.ElementAtOrDefault(slot),
                    line.Positions.ElementAtOrDefault(slot),
                    line.Rotations.ElementAtOrDefault(slot),
                    seconds
                );
    }

    IEnumerator<object?> CoCharAnimation(TheaterScript line)
    {
        double startTime = Clock.Time;
        while (Clock.Time - startTime <= MoveSeconds)
        {
            yield return null;
            MoveStars(line, Clock.DeltaTime);
        }
        MoveStars(line);
    }
}

/// <summary>Selects the theater scene that <see cref="TheaterPlayer"/> plays.</summary>
public sealed class TheaterPlayerParam : PopupParam
{
    public int TheaterId { get; init; }

    /// <summary>Name of the group of stars, which is the title of the popup.</summary>
    public string GroupName { get; init; } = "";
}

/// <summary>The theater scene and the tables that <see cref="TheaterPlayer"/> needs.</summary>
public sealed class TheaterPlayerInitData : PopupInitData
{
    public required int TheaterId { get; init; }
    public required string GroupName { get; init; }
    public required ICharacterMapper CharacterMapper { get; init; }
    public required VLMTheaterManager TheaterMapper { get; init; }
}

public sealed class TheaterPlayerLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new TheaterPlayerInitData
        {
            TheaterId = ((TheaterPlayerParam)param!).TheaterId,
            GroupName = ((TheaterPlayerParam)param).GroupName,
            CharacterMapper = VL2Util.Tables.CharacterManager,
            TheaterMapper = VL2Util.Tables.TheaterManager,
        };
}

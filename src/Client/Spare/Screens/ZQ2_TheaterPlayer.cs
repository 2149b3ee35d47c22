using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Plays a dialogue of stars on a small stage. The whole script is stored in the component. Currently, no screen uses
/// it.
/// </summary>
public sealed class ZQ2_TheaterPlayer : Component
{
    const int Narrator = 99;
    const double MoveSeconds = 0.25;

    readonly TheaterStage stage = new();
    Routine? moveRoutine;
    Routine? effectRoutine;

    /// <param name="Spaker">Slot of the speaker, or 99 for the narrator.</param>
    /// <param name="CharsPos">
    /// Position of the star in each slot. The front layer has the positions 0 to 3, from left to right, followed by
    /// those of the layers behind it.
    /// </param>
    /// <param name="CharRotY">Rotation of the star in each slot around her vertical axis, in degrees.</param>
    public sealed record TheaterScript(
        int Spaker,
        string Dialogue,
        int[] CharsPos,
        float[] CharRotY,
        StageEffects Effects = default
    );

    /// <summary>ID and name of the star in each slot. Empty slots have no name.</summary>
    public (int Star, string Name)[] Characters { get; set; } = [];

    public IReadOnlyList<TheaterScript> theaterScript { get; set; } = [];
    public int ScriptNum { get; private set; }

    /// <summary>Shows the next line immediately. After the last line, the stage is hidden.</summary>
    public void OnClick()
    {
        if (ScriptNum < theaterScript.Count - 1)
        {
            ScriptNum++;
            StartScenario(ScriptNum);
            return;
        }
        Debug.Log("!END SCENARIO!");
        Object.Active = false;
    }

    protected override void Build()
    {
        Object.With(
            Column(0, stage)
                .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingSide)
                .WithBackground(new(0, 0, SkiaSharp.SKColors.White, Theme.Popups.Radius))
        );
        stage.Object.Add<Trigger>().Clicked.Add(OnClick);
    }

    protected override void Enabled()
    {
        stage.Reset();
        for (int slot = 0; slot < Characters.Length; slot++)
        {
            var (id, name) = Characters[slot];
            if (name != "" && VL2Util.Tables.CharacterManager.GetCharacterBase(id) is { } star)
                stage.AddStar(slot, star);
        }
        if (theaterScript.Count == 0)
            return;
        ScriptNum = 0;
        StartScenario(ScriptNum);
    }

    void StartScenario(int index)
    {
        var line = theaterScript[index];
        var (id, name) = line.Spaker == Narrator ? (0, "") : Characters[line.Spaker];
        stage.ShowLine(name, VL2Util.Tables.CharacterManager.GetCharacterBase(id), line.Dialogue);
        stage.HighlightSpeaker(line.Spaker);
        moveRoutine?.Stop();
        effectRoutine?.Stop();
        moveRoutine = Run(MoveAnimation(line));
        effectRoutine = Run(stage.CoScreenFX(stage, line.Effects));
    }

    IEnumerator<object?> MoveAnimation(TheaterScript line)
    {
        double start = Clock.Time;
        while (Clock.Time - start <= MoveSeconds)
        {
            yield return null;
            Move(Clock.DeltaTime);
        }
        Move(null);

        // Moves the stars towards their new positions, or directly there if the time is null.
        void Move(double? seconds)
        {
            for (int slot = 0; slot < line.CharsPos.Length; slot++)
            {
                if (!stage.IsOccupied(slot))
                    continue;
                int layer = line.CharsPos[slot] / TheaterStage.PositionsPerLayer;
                int position = line.CharsPos[slot] % TheaterStage.PositionsPerLayer;
                stage.Move(slot, layer, position, line.CharRotY[slot], seconds);
            }
        }
    }
}

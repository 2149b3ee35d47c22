using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player select the speed of the notes, and saves it.</summary>
public sealed class PlaySpeedComponent : Component
{
    const float Tolerance = 0.01f;
    const int MaxSteps = 50;

    readonly List<float> speedList = [];
    int currentIndex;

    public Label? SpeedLabel { get; set; }
    public Action? changeEvent { get; set; }

    /// <summary>
    /// Provides the minimum, the maximum and the steps of the speed. If it is null, default values apply.
    /// </summary>
    public IConfigMapper? Config { get; set; } = VL2Util.tableDataManager?.ConfigManager;

    public IReadOnlyList<float> Speeds => speedList;
    public float SelectedNoteSpeed => speedList[currentIndex];
    public bool IsNoteSpeedChanged { get; set; }

    static PersistentInGameSettings SavedSettings => GameStateManager.Instance.GetState<PersistentInGameSettings>();

    public void OnNextButtonClick() => Select((currentIndex + 1) % speedList.Count);

    public void OnPrevButtonClick() => Select((currentIndex + speedList.Count - 1) % speedList.Count);

    /// <summary>Applies the selected speed to the playing field.</summary>
    /// <param name="isGradual">
    /// Whether the running attempt changes its speed gradually. If not, the speed applies from the next attempt.
    /// </param>
    public void ApplyTo(VLHostRenderer renderer, bool isGradual = true)
    {
        if (SelectedNoteSpeed == renderer.Config.m_ScoreInfo.m_NoteSpeed)
            return;
        renderer.Config.m_ScoreInfo.m_NoteSpeed = SelectedNoteSpeed;
        if (isGradual)
            renderer.StartNoteSpeedRamp(SelectedNoteSpeed);
    }

    protected override void Created()
    {
        // The table contains integers. A speed of 1 is written as the default speed.
        float unit = GetValue("INGAME_PLAYSPEED_DEFAULT", 1000);
        float maxSpeed = GetValue("INGAME_PLAYSPEED_MAX", 5000) / unit;
        float minSpeed = GetValue("INGAME_PLAYSPEED_MIN", 500) / unit;
        float step = GetValue("INGAME_PLAYSPEED_INTERVAL", 500) / unit;
        for (int i = 0; i <= MaxSteps; i++)
        {
            speedList.Add(minSpeed + step * i);
            if (Math.Abs(speedList[i] - maxSpeed) < Tolerance)
                break;
        }

        float GetValue(string name, int defaultValue) => Config?.GetConfigValue(name, defaultValue) ?? defaultValue;
    }

    protected override void Started()
    {
        int savedIndex = speedList.FindIndex(static speed => Math.Abs(speed - SavedSettings.NoteSpeed) < Tolerance);
        Select(Math.Max(0, savedIndex));
    }

    void Select(int index)
    {
        currentIndex = index;
        SavedSettings.NoteSpeed = SelectedNoteSpeed;
        IsNoteSpeedChanged = true;
        if (SpeedLabel is { } label)
            label.Text = string.Create(CultureInfo.InvariantCulture, $"x {SelectedNoteSpeed}");
        changeEvent?.Invoke();
    }
}

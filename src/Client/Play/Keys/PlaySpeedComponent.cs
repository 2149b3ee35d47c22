using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player choose how fast notes run, and remembers it.</summary>
public sealed class PlaySpeedComponent : Component
{
    const float Near = 0.01f;
    const int MostSteps = 50;

    readonly List<float> speedList = [];
    int currentIndex;

    public Label? SpeedLabel { get; set; }
    public Action? changeEvent { get; set; }

    /// <summary>Where the bounds of the list come from; without it they are the usual ones.</summary>
    public IConfigMapper? Config { get; set; } = VL2Util.tableDataManager?.ConfigManager;

    public IReadOnlyList<float> Speeds => speedList;
    public float SelectedNoteSpeed => speedList[currentIndex];
    public bool IsNoteSpeedChanged { get; set; }

    static PersistentInGameSettings Stored => GameStateManager.Instance.GetState<PersistentInGameSettings>();

    public void OnNextButtonClick() => Select((currentIndex + 1) % speedList.Count);

    public void OnPrevButtonClick() => Select((currentIndex + speedList.Count - 1) % speedList.Count);

    /// <summary>The play takes the chosen speed. Notes that are on their way ramp to it.</summary>
    public void ApplyTo(VLHostRenderer field, bool ramps = true)
    {
        if (SelectedNoteSpeed == field.Config.m_ScoreInfo.m_NoteSpeed)
            return;
        field.Config.m_ScoreInfo.m_NoteSpeed = SelectedNoteSpeed;
        if (ramps)
            field.StartNoteSpeedRamp(SelectedNoteSpeed);
    }

    protected override void Created()
    {
        float normal = Value("INGAME_PLAYSPEED_DEFAULT", 1000);
        float most = Value("INGAME_PLAYSPEED_MAX", 5000) / normal;
        float least = Value("INGAME_PLAYSPEED_MIN", 500) / normal;
        float step = Value("INGAME_PLAYSPEED_INTERVAL", 500) / normal;
        for (int i = 0; i <= MostSteps; i++)
        {
            speedList.Add(least + step * i);
            if (Math.Abs(speedList[i] - most) < Near)
                break;
        }

        float Value(string name, int usual) => Config?.GetConfigValue(name, usual) ?? usual;
    }

    protected override void Started()
    {
        int known = speedList.FindIndex(static speed => Math.Abs(speed - Stored.NoteSpeed) < Near);
        Select(Math.Max(0, known));
    }

    void Select(int index)
    {
        currentIndex = index;
        Stored.NoteSpeed = SelectedNoteSpeed;
        IsNoteSpeedChanged = true;
        if (SpeedLabel is { } label)
            label.Text = string.Create(CultureInfo.InvariantCulture, $"x {SelectedNoteSpeed}");
        changeEvent?.Invoke();
    }
}

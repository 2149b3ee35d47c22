using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The figures of the talks. Each is made once, before the first line; between her lines she waits out of sight.
partial class ScenarioPlayer
{
    readonly Dictionary<TalkTemplateKey, SceneObject> figures = [];
    readonly (TalkTemplateKey Key, SceneObject Figure)?[] shownFigures = new (TalkTemplateKey, SceneObject)?[3];

    SceneObject IdleFigures => field ??= new("Idle figures") { Active = false, Parent = Object };

    /// <summary>Makes the figures of these lines, or of the whole script, before the first one speaks.</summary>
    public void PreloadCharacterTexture(IEnumerable<TalkInfo>? lines = null)
    {
        foreach (var line in lines ?? ScenarioMapper.GetTalkInfoList().Values)
            FigureOf(KeyOf(line));
    }

    /// <summary>Asks again for the figures' pictures that a play has purged.</summary>
    public void ReloadCharacterTexture()
    {
        foreach (var (key, figure) in figures)
            figure.Get<ScenarioCharacter>()?.Fill(key);
    }

    /// <summary>Sends the figure at this position away: 0 left, 1 right, 2 centre.</summary>
    public void UnloadCharacterTemplate(int index)
    {
        if (shownFigures[index] is { Figure: { Alive: true } figure })
            figure.SetParent(IdleFigures, NewPose.Reset);
        shownFigures[index] = null;
    }

    public void UnloadCharacterTemplateAll()
    {
        for (int i = 0; i < shownFigures.Length; i++)
            UnloadCharacterTemplate(i);
    }

    static TalkTemplateKey KeyOf(TalkInfo line) =>
        new(line.TemplatePath, line.CharacterId, line.IsAwaken, line.Tension);

    /// <summary>Null for a line without a figure.</summary>
    SceneObject? FigureOf(in TalkTemplateKey key)
    {
        if (figures.TryGetValue(key, out var known) && known.Alive)
            return known;
        if (ResourcesLoader.Load(key.TemplatePath)?.Create(IdleFigures) is not { Object: var figure })
            return null;
        figure.Get<ScenarioCharacter>()?.Fill(key);
        return figures[key] = figure;
    }

    /// <summary>Lets somebody take a position. Who stands in the middle stands alone.</summary>
    void LoadCharacterTemplate(ScenarioDialog dialog, int index, TalkTemplateKey key)
    {
        if (index == 2)
        {
            UnloadCharacterTemplate(0);
            UnloadCharacterTemplate(1);
        }
        else
            UnloadCharacterTemplate(2);

        if (shownFigures[index] is { Figure.Alive: true } shown && shown.Key == key)
            return;
        UnloadCharacterTemplate(index);
        if (key.TemplatePath == "")
            return;
        if (FigureOf(key) is not { } figure)
        {
            FindTemplate(key.TemplatePath); // the log names the line that lacks it
            return;
        }
        int before = Array.FindIndex(shownFigures, other => other?.Figure == figure);
        if (before >= 0)
            shownFigures[before] = null; // she moves
        figure.SetParent(dialog.StandOf(index).Anchor, NewPose.Reset);
        shownFigures[index] = (key, figure);
    }

    void SetCharacterAni(ScenarioDialog dialog, int index, string mood)
    {
        dialog.StandOf(index).Feel(mood);
        if (shownFigures[index]?.Figure.Get<ClipPlayer>() is { } clips && clips.Has(mood))
            clips.Play(mood);
    }
}

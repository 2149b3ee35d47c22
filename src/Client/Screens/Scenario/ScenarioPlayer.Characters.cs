using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The figures of the talks. Each is made once, before the first line; between her lines she waits out of sight.
partial class ScenarioPlayer
{
    readonly Dictionary<TalkTemplateKey, SceneObject> characters = [];
    readonly (TalkTemplateKey Key, SceneObject Figure)?[] visibleCharacters = new (TalkTemplateKey, SceneObject)?[3];

    SceneObject HiddenCharacters => field ??= new("Idle figures") { Active = false, Parent = Object };

    /// <summary>Makes the figures of these lines, or of the whole script, before the first one speaks.</summary>
    public void PreloadCharacterTexture(IEnumerable<TalkInfo>? lines = null)
    {
        foreach (var line in lines ?? ScenarioMapper.GetTalkInfoList().Values)
            GetOrCreateCharacter(GetTemplateKey(line));
    }

    /// <summary>Asks again for the figures' pictures that a play has purged.</summary>
    public void ReloadCharacterTexture()
    {
        foreach (var (key, character) in characters)
            character.Get<ScenarioCharacter>()?.LoadImage(key);
    }

    /// <summary>Sends the figure at this position away: 0 left, 1 right, 2 centre.</summary>
    public void UnloadCharacterTemplate(int index)
    {
        if (visibleCharacters[index] is { Figure: { IsAlive: true } character })
            character.SetParent(HiddenCharacters, ReparentMode.Reset);
        visibleCharacters[index] = null;
    }

    public void UnloadCharacterTemplateAll()
    {
        for (int i = 0; i < visibleCharacters.Length; i++)
            UnloadCharacterTemplate(i);
    }

    static TalkTemplateKey GetTemplateKey(TalkInfo line) =>
        new(line.TemplatePath, line.CharacterId, line.IsAwaken, line.Tension);

    /// <summary>Null for a line without a figure.</summary>
    SceneObject? GetOrCreateCharacter(in TalkTemplateKey key)
    {
        if (characters.TryGetValue(key, out var existing) && existing.IsAlive)
            return existing;
        if (ResourcesLoader.Load(key.TemplatePath)?.Create(HiddenCharacters) is not { Object: var figure })
            return null;
        figure.Get<ScenarioCharacter>()?.LoadImage(key);
        return characters[key] = figure;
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

        if (visibleCharacters[index] is { Figure.IsAlive: true } shown && shown.Key == key)
            return;
        UnloadCharacterTemplate(index);
        if (key.TemplatePath == "")
            return;
        if (GetOrCreateCharacter(key) is not { } character)
        {
            FindTemplate(key.TemplatePath); // the log names the line that lacks it
            return;
        }
        int previousIndex = Array.FindIndex(visibleCharacters, other => other?.Figure == character);
        if (previousIndex >= 0)
            visibleCharacters[previousIndex] = null; // she moves
        character.SetParent(dialog.GetStand(index).Anchor, ReparentMode.Reset);
        visibleCharacters[index] = (key, character);
    }

    void SetCharacterAni(ScenarioDialog dialog, int index, string mood)
    {
        dialog.GetStand(index).ShowMood(mood);
        if (visibleCharacters[index]?.Figure.Get<AnimationPlayer>() is { } animations && animations.Contains(mood))
            animations.Play(mood);
    }
}

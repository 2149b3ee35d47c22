using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The characters of the dialogues. Each one is created before the first line and is hidden while she isn't on the
// screen.
partial class ScenarioPlayer
{
    // The positions of characters, as the tables of the dialogues number them.
    const int LeftPosition = 0;
    const int RightPosition = 1;
    const int CenterPosition = 2;

    readonly Dictionary<TalkTemplateKey, SceneObject> characters = [];

    /// <summary>The characters on the screen, by position.</summary>
    readonly (TalkTemplateKey Key, SceneObject Character)?[] visibleCharacters = new (TalkTemplateKey, SceneObject)?[3];

    SceneObject HiddenCharacters => field ??= new("Hidden characters") { Active = false, Parent = Object };

    /// <summary>
    /// Creates the characters of the given lines, or of the whole script, so that their images are loaded before the
    /// dialogue starts.
    /// </summary>
    public void PreloadCharacterTexture(IEnumerable<TalkInfo>? lines = null)
    {
        foreach (var line in lines ?? ScenarioMapper.GetTalkInfoList().Values)
            GetOrCreateCharacter(GetTemplateKey(line));
    }

    /// <summary>Loads the images of the characters again. Necessary after a play, which releases them.</summary>
    public void ReloadCharacterTexture()
    {
        foreach (var (key, character) in characters)
            character.Get<ScenarioCharacter>()?.LoadImage(key);
    }

    /// <summary>Hides the character at a position at once.</summary>
    public void UnloadCharacterTemplate(int index)
    {
        if (visibleCharacters[index] is { Character: { IsAlive: true } character })
            character.SetParent(HiddenCharacters, ReparentMode.Reset);
        visibleCharacters[index] = null;
    }

    public void UnloadCharacterTemplateAll()
    {
        for (int i = 0; i < visibleCharacters.Length; i++)
        {
            UnloadCharacterTemplate(i);
            ScenarioDialog.Inst?.GetStand(i).HideLeavingCharacter(HiddenCharacters);
        }
    }

    /// <summary>Lets the character at a position leave the dialogue.</summary>
    void DismissCharacter(ScenarioDialog dialog, int index)
    {
        if (visibleCharacters[index] is { Character: { IsAlive: true } character })
            dialog.GetStand(index).Leave(character, HiddenCharacters);
        visibleCharacters[index] = null;
    }

    static TalkTemplateKey GetTemplateKey(TalkInfo line) =>
        new(line.TemplatePath, line.CharacterId, line.IsAwaken, line.Tension);

    /// <summary>
    /// Returns the character that a line needs, and creates her if necessary. Returns null for a line without a
    /// character.
    /// </summary>
    SceneObject? GetOrCreateCharacter(in TalkTemplateKey key)
    {
        if (characters.TryGetValue(key, out var existing) && existing.IsAlive)
            return existing;
        if (ResourcesLoader.Load(key.TemplatePath) is not { } template)
            return null;
        var character = template.Create(HiddenCharacters).Object;
        character.Get<ScenarioCharacter>()?.LoadImage(key);
        return characters[key] = character;
    }

    /// <summary>Shows a character at a position. A character in the center is always alone.</summary>
    void LoadCharacterTemplate(ScenarioDialog dialog, int index, TalkTemplateKey key)
    {
        if (index == CenterPosition)
        {
            DismissCharacter(dialog, LeftPosition);
            DismissCharacter(dialog, RightPosition);
        }
        else
            DismissCharacter(dialog, CenterPosition);

        if (visibleCharacters[index] is { Character.IsAlive: true } shown && shown.Key == key)
            return;
        bool isMoodChange = key.TemplatePath != "" && visibleCharacters[index]?.Key.CharacterId == key.CharacterId;
        if (isMoodChange)
            UnloadCharacterTemplate(index);
        else
            DismissCharacter(dialog, index);
        if (key.TemplatePath == "")
            return;
        if (GetOrCreateCharacter(key) is not { } character)
        {
            // Logs that there is no such template.
            FindTemplate(key.TemplatePath);
            return;
        }
        int previousIndex = Array.FindIndex(visibleCharacters, other => other?.Character == character);
        // The character moves to another position.
        if (previousIndex >= 0)
            visibleCharacters[previousIndex] = null;
        character.SetParent(dialog.GetStand(index).Anchor, ReparentMode.Reset);
        visibleCharacters[index] = (key, character);
        if (!isMoodChange)
            dialog.GetStand(index).Enter();
    }

    void SetCharacterAni(ScenarioDialog dialog, int index, string mood)
    {
        dialog.GetStand(index).ShowMood(mood);
        if (visibleCharacters[index]?.Character.Get<AnimationPlayer>() is { } animations && animations.Contains(mood))
            animations.Play(mood);
    }
}

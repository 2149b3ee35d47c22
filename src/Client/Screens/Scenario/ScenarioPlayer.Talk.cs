using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The lines of the dialogues.
partial class ScenarioPlayer
{
    /// <summary>Closes the dialogue window and the subtitles. They may take a moment to disappear.</summary>
    public void Close()
    {
        ScenarioDialog.Close();
        ScenarioSubtitle.Close();
    }

    /// <param name="tab">Not used, because the key alone identifies the line.</param>
    /// <param name="key">Key of the line in the dialogue of the script.</param>
    [SequenceAction("PLAY_TALK")]
    IEnumerator<object?>? ActionTalk(int tab, int key)
    {
        SetSkipButton(true);
        if (ScenarioMapper.GetTalkInfoList().TryGetValue(key, out var line))
            return CR_ActionTalk_Internal(line, showOwnSkipButton: false);
        LogWarning($"There is no line {key}");
        return null;
    }

    /// <summary>Hides the dialogue window until the next line.</summary>
    [SequenceAction("END_TALK")]
    static IEnumerator<object?> EndTalk()
    {
        ScenarioDialog.Inst?.Object.Active = false;
        yield return null;
    }

    /// <summary>Closes the dialogue window, and ends when it has disappeared.</summary>
    [SequenceAction("CLOSE")]
    public IEnumerator<object?> ActionClose()
    {
        SetSkipButton(false);
        ScenarioDialog.Close();
        if (ScenarioDialog.IsOpen)
            yield return Wait.Until(static () => ScenarioDialog.IsClose);
    }

    /// <summary>Closes the dialogue window while the scene is faded out.</summary>
    [SequenceAction("FADE_CLOSE")]
    static IEnumerator<object?> ActionFadeClose()
    {
        if (SceneManager.GetCurrentScene() is not SceneHost scene)
            yield break;
        bool isCovered = false;
        scene.FadeOut(() => isCovered = true);
        try
        {
            yield return Wait.Until(() => isCovered);
            ScenarioDialog.Close();
        }
        finally
        {
            scene.FadeIn();
        }
    }

    /// <summary>Shows one line, and ends when the player has read it.</summary>
    /// <param name="showOwnSkipButton">
    /// Whether the dialogue window shows its own skip button. Necessary on screens without one.
    /// </param>
    IEnumerator<object?> CR_ActionTalk_Internal(TalkInfo line, bool showOwnSkipButton)
    {
        int index = line.Position;
        var key = GetTemplateKey(line);
        if (index is not (LeftPosition or RightPosition or CenterPosition))
        {
            LogWarning($"A character can't stand at position {index}. Use 0, 1 or 2");
            index = LeftPosition;
            key = new(TemplatePath: "", CharacterId: 0, IsAwaken: false, Tension: "");
        }
        var dialog = ScenarioDialog.Open(UnloadCharacterTemplateAll);
        LoadCharacterTemplate(dialog, index, key);
        if (line.DirectionTemplate != "")
            LoadTemplate(line.DirectionTemplate, line.DirectionTemplate);
        // The names on the left and in the center replace each other. The name on the right stays.
        if (index == LeftPosition)
            dialog.DisableNameTag(CenterPosition);
        else if (index == CenterPosition)
            dialog.DisableNameTag(LeftPosition);
        dialog.SetName(index, line.Name, VL2Util.Tables.CharacterManager.GetCharacterBase(line.CharacterId));
        SetCharacterAni(dialog, index, line.Tension);
        dialog.SetSkipButton(showOwnSkipButton);
        try
        {
            if (VoiceController.HasLine(VoicePackMountId, line.Key))
                voiceController.Play(VoicePackMountId, line.Key);
            yield return dialog.PlayTalk(
                line.Context.Replace("{UserName}", Markup.Escape(VL2Util.User.User.GetDisplayName()))
            );
        }
        finally
        {
            if (VoicePackMountId >= 0)
            {
                Debug.Log("Voice Stop");
                voiceController.Stop();
            }
            if (line.DirectionTemplate != "")
                UnloadTemplate(line.DirectionTemplate);
        }
    }

    /// <summary>Removes the dialogue window and its characters at once.</summary>
    void CleanUpTalk()
    {
        ScenarioDialog.Inst?.Object.Destroy();
        characters.Clear();
        Array.Clear(visibleCharacters);
    }
}

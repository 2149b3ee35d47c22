/*
 * Manages four slots, each with a root object that holds a light and a portrait panel; the arrays
 * share the slot as their index. Build attaches the roots and registers the scaling clips, and
 * SetUpCharacters then fills the panels and stores the leader's slot. Later calls pass animations
 * on to panels and lights together. A leader skill combines the ordinary skill highlight with a
 * scaling of the leader's root. The isActive flag holds back only some of these calls.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The panels of the four stars of the deck beside the lanes, each with a light behind it.</summary>
public sealed class CharacterSystem7 : Component
{
    /// <summary>Horizontal positions of the panels, relative to the center of the screen.</summary>
    static readonly float[] panelX = [-822, -618, 618, 822];
    const float PanelY = 186;

    /// <summary>
    /// Indexed by the numeric value of a star's element, so the order matters.
    /// </summary>
    static readonly SKColor[] panelBackgroundElementColors =
    [
        Theme.Elements.Vocal,
        Theme.Elements.Dance,
        Theme.Elements.Session,
        Theme.Elements.Support,
    ];

    /// <summary>
    /// The animations that enlarge the leader's panel, by her slot. Those that shrink it again have the same names with a
    /// 0 at the end.
    /// </summary>
    static readonly string[] leaderClipNames =
    [
        "character_LeaderSet01_Tap",
        "character_LeaderSet01_Long",
        "character_LeaderSet01_Slide",
        "character_LeaderSet01_Flick",
    ];

    readonly CharacterPanel2[] characterPanels =
    [
        .. panelX.Select(static (_, slot) => new CharacterPanel2 { Slot = slot }),
    ];
    readonly LightPanel[] lightPanels = [.. panelX.Select(static (_, slot) => new LightPanel { Slot = slot })];
    readonly SceneObject[] panelRoots =
    [
        .. panelX.Select(static (_, slot) => new SceneObject("Stand") { Position = GetPosition(slot) }),
    ];
    /// <summary>
    /// Assigned in Build, which must have run before a leader skill starts or stops.
    /// </summary>
    AnimationPlayer leaderSkillController = null!;
    int leaderIdx;

    public bool isActive { get; private set; } = true;
    public bool isLeaderSkillActive { get; private set; }

    /// <summary>Returns the position of a star's panel relative to the center of the screen.</summary>
    public static Vector3 GetPosition(int slot) => new(panelX[slot], PanelY, 0);

    /// <summary>
    /// Returns the parent object of a star's panel and light. That of the leader is enlarged while her skill is active.
    /// </summary>
    public SceneObject GetPanelRoot(int slot) => panelRoots[slot];

    /// <summary>
    /// Only stores the flag; panels stay as they are, and running animations continue.
    /// </summary>
    public void SetActive(bool isActive) => this.isActive = isActive;

    /// <summary>
    /// With no list, or while inactive, nothing changes, not even the leader's slot.
    /// </summary>
    public void SetUpCharacters(IReadOnlyList<IVLCharacter?>? equippedCharacters, int leaderIdx)
    {
        if (equippedCharacters == null || !isActive)
            return;
        // Surplus stars are ignored. With three stars, the panel in slot 3 keeps its previous
        // picture and color.
        for (int slot = 0; slot < Math.Min(equippedCharacters.Count, characterPanels.Length); slot++)
        {
            var panel = characterPanels[slot];
            var star = equippedCharacters[slot];
            // An empty slot gets the support color and a blank picture.
            var element = star?.Element ?? ElementType.EL_SUPPORT;
            panel.SetCharacterSprite(star?.FullImgBase);
            panel.SetDefaultColor(panelBackgroundElementColors[Math.Clamp((int)element, 0, 3)]);
        }
        // Must be 0 to 3, because the leader methods use it as an index.
        this.leaderIdx = leaderIdx;
    }

    public void InitializeCharacterImage()
    {
        if (isActive)
            InitializePanels();
    }

    public void InitializePanels() => ForEachPanel(static panel => panel.InitializeAnimation());

    public void PlayIntro() => ForEachPanel(static panel => panel.PlayIntro());

    public void PlayOutro() => ForEachPanel(static panel => panel.PlayOutro());

    public void PlayPanelActions(int panelIndex, int aniIndex)
    {
        if (!isActive)
            return;
        // Panel and light each count their own variants of the numbers that have them, so they
        // stay in step only if both receive the same requests.
        characterPanels[panelIndex].PlayAnimation(aniIndex);
        lightPanels[panelIndex].PlayAnimation(aniIndex);
    }

    public void OnPause()
    {
        if (isActive)
            ForEachPanel(static panel => panel.PauseAnimation());
    }

    /// <summary>
    /// Does not check isActive, unlike OnPause, so panels paused before a deactivation can still be
    /// resumed.
    /// </summary>
    public void OnResume() => ForEachPanel(static panel => panel.ResumeAnimation());

    public void OnReset()
    {
        // Pausing disables the animation players, so they are enabled again before the blank
        // animation starts.
        OnResume();
        InitializePanels();
    }

    public void PlaySkillAnimation(int panelIndex)
    {
        characterPanels[panelIndex].BeginHighlighting();
        lightPanels[panelIndex].SkillColor = Theme.Gold;
    }

    public void StopSkillAnimation(int panelIndex)
    {
        characterPanels[panelIndex].EndHighlighting();
        // Null returns the light to its usual color and its dimmer pulse.
        lightPanels[panelIndex].SkillColor = null;
    }

    public void PlayLeaderSkillAnimation()
    {
        isLeaderSkillActive = true;
        PlaySkillAnimation(leaderIdx);
        leaderSkillController.Play(leaderClipNames[leaderIdx]);
    }

    /// <summary>
    /// Relies on the leader's slot being the same as at the start; otherwise a different panel
    /// would shrink and lose its highlight.
    /// </summary>
    public void StopLeaderSkillAnimation()
    {
        leaderSkillController.Play(leaderClipNames[leaderIdx] + "0");
        StopSkillAnimation(leaderIdx);
        isLeaderSkillActive = false;
    }

    protected override void Build()
    {
        leaderSkillController = Object.GetOrAdd<AnimationPlayer>();
        for (int slot = 0; slot < panelX.Length; slot++)
        {
            var root = panelRoots[slot];
            root.Parent = Object;
            root.With(lightPanels[slot], characterPanels[slot]);
            string clip = leaderClipNames[slot];
            // Scaling the root enlarges panel and light together and leaves their own animation
            // players alone. The second clip starts at 1.14, where this one ends, so the size does
            // not jump.
            leaderSkillController.Add(new Clip(clip, 0.4).Scale(root, 1, 1.14f, Ease.OutBack));
            leaderSkillController.Add(new Clip(clip + "0", 0.3).Scale(root, 1.14f, 1, Ease.OutCubic));
        }
    }

    /// <summary>
    /// Takes the base type so that one action can serve both the panels and the lights.
    /// </summary>
    void ForEachPanel(Action<IngameCharacterPanelBase> action)
    {
        foreach (var panel in characterPanels)
            action(panel);
        foreach (var light in lightPanels)
            action(light);
    }
}

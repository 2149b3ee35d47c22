namespace Velmora;

/// <summary>Locks a button until the player meets the conditions of a feature.</summary>
public sealed class VL2UnlockableMenuButton : VL2UnlockableMenuContents
{
    protected override void OnChangeState(MenuState state)
    {
        var button = Object.Get<VL2ButtonDirection>();
        if (state is MenuState.ST_LOCK or MenuState.ST_NOT_OPEN)
            button?.SetLock();
        else if (state == MenuState.ST_UNLOCK)
            button?.SetEnabled(true);
    }

    protected override void OnLockedClick()
    {
        // A locked button does not play its sound itself.
        Object.Get<VLButtonSoundEffect>()?.OnClickButton();
        base.OnLockedClick();
    }
}

public static class UnlockableButtonExtension
{
    /// <summary>Locks the button until the player has unlocked a feature.</summary>
    /// <param name="contentsName">Name of the feature in the tables.</param>
    public static VL2ButtonDirection UnlockedBy(this VL2ButtonDirection button, string contentsName)
    {
        button.Object.Add<VL2UnlockableMenuButton>().MenuContentsName = contentsName;
        return button;
    }
}

namespace Velmora;

/// <summary>One that is a button: while it isn't open, it wears a lock and does nothing else.</summary>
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
        Object.Get<VLButtonSoundEffect>()?.OnClickButton(); // the locked button is silent
        base.OnLockedClick();
    }
}

public static class UnlockableButtonExtension
{
    /// <summary>Makes the button the entry to a part of the game, by its name in the tables.</summary>
    public static VL2ButtonDirection UnlockedBy(this VL2ButtonDirection button, string contentsName)
    {
        button.Object.Add<VL2UnlockableMenuButton>().MenuContentsName = contentsName;
        return button;
    }
}

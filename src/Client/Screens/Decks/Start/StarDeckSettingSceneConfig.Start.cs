namespace Velmora;

// The way from the start button into the play.
partial class StarDeckSettingSceneConfig
{
    public void EventGameStartButton() { }
}

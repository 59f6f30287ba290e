namespace Vantro.Orvex.HUD;

/// <summary>Opens the screen of the news.</summary>
public class HudToastShowAndLoad : LoadAndShowUI<ToastUIContext>
{
    protected override void InitializeContext() => Context = ToastManager.Instance.Context;
}

namespace Vantro.Orvex.HUD;

/// <summary>The player has reached a level. Its number stands on a golden disc, as it does beside their name.</summary>
public class LevelToastWidget : StandardToastWidget
{
    [Stored] TextLocalizer _level = null!;

    public override bool Shows(ToastState state) => state == ToastState.LevelReached;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _level.SetTextParameters(m_context.TextParameters);
    }
}

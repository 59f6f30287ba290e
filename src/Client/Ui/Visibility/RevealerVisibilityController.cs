namespace Vantro.Client.UI;

/// <summary>An item of a list that is revealed once. When it comes back from a pool it is simply there.</summary>
public class RevealerVisibilityController : LightweightVisibilityController
{
    [Stored] protected bool _doReveal;

    bool pooled;

    protected override void OnEnabled()
    {
        if (!_doReveal || pooled)
            Show(true);
    }

    public override void Show()
    {
        base.Show();
        pooled = true;
    }

    public override void Hide()
    {
        base.Hide();
        pooled = false;
    }
}

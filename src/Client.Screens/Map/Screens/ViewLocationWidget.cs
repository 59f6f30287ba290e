namespace Vantro.Orvex.Navigation.UI;

/// <summary>A button that names a place and leads there.</summary>
public class ViewLocationWidget : Widget<ViewLocationContext>
{
    [Stored] TextLocalizer _name = null!;

    /// <summary>Gets the star's level.</summary>
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored] GenericButtonWidget _button = null!;

    protected override void OnDidBindContext()
    {
        _name.SetContext(Context.NameOverride ?? new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [Context.Location.Address.System], OverrideBaseIdentifier = true });
        if (_level != null && GameWorldManager.Instance.TryGetGalaxyNode(Context.Location.Address, out var star))
            _level.SetTextParameters(star.Level);
        OnClick(_button, ButtonClickedHandler);
    }

    /// <summary>Whoever hasn't seen that star yet is led to it in the galaxy, and offered the way there.</summary>
    void ButtonClickedHandler()
    {
        var address = Context.Location.Address;
        var isUnseen = GameWorldManager.Instance.TryGetGalaxyNode(address, out var star) && !star.IsViewable;
        FleetsManager.Instance.OnViewLocationInSpace(address, Context.Location.SystemPosition, true, null, isUnseen ? star.ID : 0, false);
    }
}

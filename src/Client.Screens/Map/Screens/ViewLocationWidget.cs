using System.Linq;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>A button that names a place and leads there.</summary>
public class ViewLocationWidget : Widget<ViewLocationContext>
{
    [Stored] TextLocalizer _name;

    /// <summary>Gets the star's level.</summary>
    [Stored(Optional = true)] TextLocalizer? _level;

    /// <summary>Gets how many lanes lead there from the player's station.</summary>
    [Stored(Optional = true)] TextLocalizer? _way;

    /// <summary>The star itself, in its colour.</summary>
    [Stored] Graphic[] _starLight = [];
    [Stored(Optional = true)] NavigationStarSettings? _starSettings;

    /// <summary>Gets what can be mined there, as far as the player knows.</summary>
    [Stored(Optional = true)] BaseListContainer? _resourceList;
    [Stored] GenericButtonWidget _button;

    protected override void OnDidBindContext()
    {
        _name.SetContext(Context.NameOverride ?? new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [Context.Location.Address.System], OverrideBaseIdentifier = true });
        if (GameWorldManager.Instance.TryGetGalaxyNode(Context.Location.Address, out var star))
            ShowStar(star);
        OnClick(_button, ButtonClickedHandler);
    }

    void ShowStar(GalaxyNode star)
    {
        if (_level != null)
            _level.SetTextParameters(star.Level);
        if (_way != null)
        {
            var isReached = GalaxyNode.Galaxy.CountLanesFrom(GameWorldManager.Instance.GetHomeGalaxyNode().ID).TryGetValue(star.ID, out var lanes);
            _way.SceneObject.SetActive(isReached);
            _way.SetTextParameters(lanes);
        }

        if (_starSettings != null)
            foreach (var light in _starLight)
                light.Color = _starSettings.ColorOf(star.ArtAssetId).WithAlpha(light.Color.A);
        if (_resourceList != null)
            _resourceList.ClearAndGenerateContents(DataProvider, (GameWorldManager.Instance.GetSystemMineableResources(star.ID) ?? []).OrderByDescending(static resource => resource.Spec.SortingIndex).ToList());
    }

    /// <summary>Whoever hasn't seen that star yet is led to it in the galaxy, and offered the way there.</summary>
    void ButtonClickedHandler()
    {
        var address = Context.Location.Address;
        var isUnseen = GameWorldManager.Instance.TryGetGalaxyNode(address, out var star) && !star.IsViewable;
        FleetsManager.Instance.OnViewLocationInSpace(address, Context.Location.SystemPosition, true, null, isUnseen ? star.ID : 0, false);
    }
}

using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The resources that a screen shows in its own bar, and the currency beside them.</summary>
public class GenericHudResourcesData
{
    [Flags]
    public enum ReactiveElements
    {
        Any = 1, SoftResourceList = 2, HardResourceList = 4, Amounts = 8, Everything = -1
    }

    /// <summary>Gets the <see cref="ReactiveElements"/> that changed.</summary>
    public HubEvent<int> OnUpdatedEvent;

    ReactiveElements _dirty;

    static PlayerResourcesManager Resources => PlayerResourcesManager.Instance;

    public GenericHudResourcesData()
    {
    }

    public GenericHudResourcesData(IEnumerable<HudResourceData> softResources, ResourceData? hardResource) =>
        (SoftResources, HardResource) = (softResources.ToList(), hardResource);

    public GenericHudResourcesData(IList<ResourceData> softResources, ResourceData? hardResource) => UpdateData(softResources, hardResource);

    /// <summary>Shows these, and what the player pays hurry with.</summary>
    public static GenericHudResourcesData WithHardCurrency(IList<ResourceData> softResources) => new(softResources, Resources.GetMainHardCurrency());

    /// <inheritdoc cref="WithHardCurrency(IList{ResourceData})"/>
    public static GenericHudResourcesData WithHardCurrency(IEnumerable<HudResourceData> softResources) => new(softResources, Resources.GetMainHardCurrency());

    public List<HudResourceData> SoftResources { get; } = new(3);

    /// <summary>Null when the bar shows no such currency.</summary>
    public ResourceData? HardResource { get; private set; }

    public void UpdateData(IList<ResourceData>? softResources, ResourceData? hardResource) =>
        UpdateData(softResources?.Select(static resource => new HudResourceData(resource)).ToList(), hardResource);

    public void UpdateData(IList<HudResourceData>? softResources, ResourceData? hardResource)
    {
        var news = softResources?.ToList() ?? [];
        SoftResources.Clear();
        SoftResources.AddRange(news);
        _dirty |= ReactiveElements.Any | ReactiveElements.SoftResourceList;
        if (HardResource == hardResource)
            return;

        HardResource = hardResource;
        _dirty |= ReactiveElements.Any | ReactiveElements.HardResourceList;
    }

    public void Clear()
    {
        SoftResources.Clear();
        HardResource = null;
        _dirty = ReactiveElements.Everything;
    }

    public void TriggerUpdatedStateEvent()
    {
        var changed = _dirty;
        _dirty = 0;
        if (changed != 0)
            OnUpdatedEvent.Raise((int)changed);
    }
}

/*
 * Shows one boolean of a template as a switch, picked by StatsType: free resources and safe mode
 * have cases of their own, and any other type reads completeDependencies. Each call of Init adds a
 * listener, so a second call would report every change twice.
 */
namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>A yes or no about the whole template.</summary>
public class PlayerTemplateToggle : PlayerTemplateObject
{
    [Stored] Toggle _toggle;

    public override void Init() => _toggle.Changed.Add(_ => TellOfChange());

    public override void Clear() => _toggle.IsOn = false;

    public override void SetValue(PlayerTemplateModel model) => _toggle.IsOn = StatsType.Value switch
    {
        PlayerTemplateStatsType.Values.FreeResources => model.free_resources,
        PlayerTemplateStatsType.Values.UseSafeMode => model.useSafeMode,
        _ => model.completeDependencies
    };

    public override object RetrieveData() => _toggle.IsOn;
}

using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>In a word, what is up with a module.</summary>
public class ModuleStatusWidget : Widget<ModuleData>
{
    [Stored(Optional = true)] TextLocalizer? _moduleStatus;
    [Stored(Optional = true)] StarbaseModuleActionLocaleSetting? _localeSettings;

    protected override int ReactiveFlags => ModuleData.DirtyFlagsConsts.BuildStatus;

    protected override void SetWidgetData()
    {
        if (_moduleStatus == null)
            return;
        var isFirstBuild = m_context.CurrentLevel == 0 && m_context.CurrentStatus == BuildStatus.UpgradeInProgress;
        _moduleStatus.SetIdentifierParams(isFirstBuild && _localeSettings != null ? _localeSettings.BuildInProgressKey : m_context.CurrentStatus.Key);
    }
}

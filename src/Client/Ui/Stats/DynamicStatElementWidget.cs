using System.Collections.Generic;

namespace Vantro.Orvex.Stats;

/// <summary>The one stat that a thing has, whichever that is. Of several, the last.</summary>
public class DynamicStatElementWidget : StatElementWidget
{
    [Stored] StatLocaleSettingDatabase _supportedStatLocaleSettingDatabase;
    [Stored] List<StatType> _statsToIgnore = [];

    protected override void OnDidBindContext()
    {
        foreach (var type in m_context.GetSupportedStats() ?? [])
        {
            var setting = _statsToIgnore.Contains(type) ? null : _supportedStatLocaleSettingDatabase.GetLocaleSetting(type);
            if (setting != null)
                _element.LocaleSettings = setting;
        }

        base.OnDidBindContext();
    }
}

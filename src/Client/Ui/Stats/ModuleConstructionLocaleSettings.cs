#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>The words of the screens that build and upgrade modules.</summary>
public class ModuleConstructionLocaleSettings : SettingsAsset
{
    /// <summary>Which spelling of "level" they use.</summary>
    [Stored] TextOptions _levelLabelOptions = new();

    public TextOptions LevelLabelOptions => _levelLabelOptions;
}

using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>What can be done from a popup: one button for each target, with the settings in the same place of their list.</summary>
public interface IActionContext : IOwnedContext<IActionHandler>
{
    /// <summary>The first; null when there are none.</summary>
    IActionData? Target { get; }

    IList<IActionData>? Targets { get; }

    /// <inheritdoc cref="Target"/>
    ActionLocaleSetting? ActionSettings { get; }

    IList<ActionLocaleSetting>? ActionSettingsList { get; }

    /// <summary>What goes into the text ids of the buttons.</summary>
    object[]? ButtonContextIdentifierParameters { get; }
}

using System;

namespace Vantro.Orvex.GameSettings;

/// <summary>A row that opens a list to choose from.</summary>
public class DropdownDrawerOptionContext : OptionContext
{
    public override OptionType Type => OptionType.DropdownDrawer;
    public required DropdownDrawerDataContext DropdownContext { get; set; }

    /// <summary>Says what the value is while it is none of the choices.</summary>
    public Func<string>? GetOtherValue { get; set; }
}

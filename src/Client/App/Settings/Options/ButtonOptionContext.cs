namespace Vantro.Orvex.GameSettings;

public class ButtonOptionContext : OptionContext
{
    public override OptionType Type => OptionType.Button;
    public SafeAction Callback { get; set; } = new();
    public required GenericButtonContext ButtonContext { get; set; }

    /// <summary>The id of the lock that makes the button wait for others; 0 when it waits for none.</summary>
    public int SemaphoreIdentifier { get; set; }

    /// <summary>Says why the button can't be pressed.</summary>
    public LocaleTextContext? ButtonToolTipDescription { get; set; }
}

/// <summary>A button alone, without a label beside it.</summary>
public class ButtonCentralizedOptionContext : ButtonOptionContext
{
    public override OptionType Type => OptionType.ButtonCentralized;
}

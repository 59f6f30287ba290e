using System;

namespace Vantro.Orvex.GameSettings;

/// <summary>One row of a settings screen. It holds no value, only the way to its owner.</summary>
public abstract class OptionContext
{
    public virtual ContainerOptionContext? Parent { get; set; }
    public LocaleTextContext? LabelContext { get; set; }
    public Func<OptionState>? QueryOptionState { get; set; }
    public OptionState OptionState => QueryOptionState?.Invoke() ?? OptionState.Visible;
    public abstract OptionType Type { get; }
}

public enum OptionState
{
    Visible, VisibleDisabled, Hidden
}

public enum OptionType
{
    Text, Button, Slider, Toggle, Selection, Dropdown, Category, Container, Root, SectionSwitch, UniverseSelection, ButtonAndText, DropdownDrawer,
    KeybindGroup, KeybindShortcut, ButtonCentralized
}

namespace Vantro.Orvex.Actions;

/// <summary>How the buttons of all actions look while one is under way or done.</summary>
public class GlobalActionLocaleSettings : LocaleSettings
{
    [Stored(Optional = true)] GenericButtonContext? _inProgressDefaultSettings;
    [Stored(Optional = true)] GenericButtonContext? _inProgressAskForHelpSettings;
    [Stored(Optional = true)] GenericButtonContext? _inProgressFreeSettings;
    [Stored(Optional = true)] GenericButtonContext? _completeSettings;

    public bool TryGetSettingsForStatus(ActionStatus status, ref GenericButtonContext? result)
    {
        var found = status switch
        {
            ActionStatus.InProgress => _inProgressDefaultSettings,
            ActionStatus.InProgress_Free => _inProgressFreeSettings,
            ActionStatus.InProgress_AskForHelp => _inProgressAskForHelpSettings,
            ActionStatus.Complete => _completeSettings,
            _ => null
        };
        if (found == null)
            return false;

        result = found;
        return true;
    }

    protected override bool GenerateIdsInternal(ref string message)
    {
        _inProgressDefaultSettings = Button("shared_button_speedup", "Actions/SpeedUp", ButtonAppearanceType.Secondary);
        _inProgressFreeSettings = Button("shared_free", "Actions/SpeedUp", ButtonAppearanceType.Primary);
        _inProgressAskForHelpSettings = Button("shared_help_button", "Actions/AskForHelp", ButtonAppearanceType.Help);
        _completeSettings = Button("speedup_button", "Actions/Collect", new GenericButtonContext().AppearanceType);
        message = "Generated global IDs.";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export global IDs.";
        return false;
    }

    static GenericButtonContext Button(string label, string icon, ButtonAppearanceType appearance) => new()
    {
        OverrideLabelConfiguration = true,
        OverrideResourceConfiguration = true,
        OverrideIconConfiguration = true,
        LayoutType = ButtonLayoutType.LabelAndIcon,
        AppearanceType = appearance,
        ActionIconIdentifier = icon,
        MainTextContext = new LocaleTextContext(label, "shared_common") { OverrideBaseIdentifier = true }
    };
}

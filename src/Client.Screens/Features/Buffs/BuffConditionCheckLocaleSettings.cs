/*
 * Holds the texts and colours with which BuffUpgradeWidget writes a buff's name. With
 * CheckBuffConditions off the name is shown plainly; with it on, the name is put into the
 * conditional text together with one of the two colours.
 */
namespace Vantro.Orvex.Buffs;

/// <summary>How a buff's name shows whether the buff counts for the thing beside it.</summary>
public class BuffConditionCheckLocaleSettings : LocaleSettings
{
    [Stored] public bool CheckBuffConditions;
    [Stored] public LocaleTextContext BuffNameContext = new("starbase_module_buff_name_{0}", "starbase_modules");

    /// <summary>Gets a colour and the name.</summary>
    [Stored] public LocaleTextContext ConditionalBuffNameContext = new("shared_single_value_coloured", "shared_common");
    [Stored] public Color ConditionsMetColor = Color.White;
    [Stored] public Color ConditionsNotMetColor = Color.White;

    protected override bool GenerateIdsInternal(ref string message)
    {
        // Replaces both contexts with new ones that carry the default identifiers, so other
        // identifiers set here are lost; the colours and the switch stay.
        BuffNameContext = new LocaleTextContext("starbase_module_buff_name_{0}", "starbase_modules");
        ConditionalBuffNameContext = new LocaleTextContext("shared_single_value_coloured", "shared_common");
        message = "IDs generated successfully.";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No exporting required.";
        return false;
    }
}

/*
 * Writes one row for each officer with more than one ability: five cells about the officer, then
 * five for each ability in the order of the officer's array. ExtractData takes the officers from
 * OfficersDataExtractor.Items, and Describe turns each ability into its cells. The names and
 * descriptions are localized texts, from which ClearText strips the colour tags.
 */
using System;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Vantro.Utilities.DataExtraction;

/// <summary>What officers can do, in the words that players read.</summary>
public partial class OfficersAbilitiesDataExtractor : DataExtractor
{
    const string Category = OfficersLocaleSettings.OfficerAbilitiesCategory;

    static readonly char[] _delimits = ['\r', '\n'];

    public static void ExtractData()
    {
        var output = new StringBuilder("Name,Name Short,Id,Rarity,Synergy");
        // Each kind adds five columns, as many as Describe writes for an ability. They match by
        // position alone, so a change to one side needs the same change on the other.
        foreach (var (kind, sign) in new[] { ("Captain Maneuver", "CM"), ("Officer Ability", "OA"), ("Below Deck Ability", "BDA") })
            output.Append($",{kind},{sign} Id,{sign} Trigger,{kind} Description,{kind} Battle Description");
        output.Append('\n');

        foreach (var item in OfficersDataExtractor.Items.Where(static item => item.Officer.Abilities.Length > 1))
        {
            var (officer, names) = (item.Officer, item.Officer.Spec.IdRefs.LocaId);
            AddLine(output,
                Cells(OfficerUtils.GetOfficerLongName(names), OfficerUtils.GetOfficerShortName(names), officer.Id, item.Rarity.Key,
                    Text("fleet_officer_synergy_group_{0}", OfficersLocaleSettings.OfficersCategory, officer.Spec.SynergyLocaId)),
                string.Concat(officer.Abilities.Select(Describe)));
        }

        SaveFile(output.ToString(), "OfficersAbilities");
    }

    static string Describe(IBuffData? ability)
    {
        // A missing ability still fills its five cells, or those after it would slip under the
        // wrong headings.
        if (ability == null)
            return Cells("", "", "", "", "");

        var (name, description) = GetAbilitiesText(ability);
        return Cells(name, ability.Id, ability.Trigger.Value, description, GetCombatAbilitiesText(ability));
    }

    /// <summary>Some texts begin with a line that is the name; others leave that to a text of its own.</summary>
    static (string Name, string Description) GetAbilitiesText(IBuffData ability)
    {
        // Empty entries are dropped, so a line end of two characters leaves no blank line to be
        // counted below.
        var lines = ClearText(Text("officer_ability_desc_{0}", Category, ability.LocaId, OfficerUtils.GetAbilityTextParameters(ability, ability.Value, ability.Chance)))
            .Split(_delimits, StringSplitOptions.RemoveEmptyEntries);
        // A single line is the description if a separate text gives the name; otherwise it becomes
        // the name and the description stays empty. Of three lines the third is left out.
        return lines.Length == 1 && Text("officer_ability_name_{0}", Category, ability.LocaId) is { Length: > 0 } name
            ? (name, lines[0])
            : (lines.ElementAtOrDefault(0) ?? "", lines.ElementAtOrDefault(1) ?? "");
    }

    /// <summary>Only abilities that work in a fight have such a text.</summary>
    static string GetCombatAbilitiesText(IBuffData ability) =>
        ability.Trigger == BuffTrigger.SelfLaunch ? "" : ClearText(Text("officer_ability_short_desc_{0}", Category, ability.LocaId, ability.Value, ability.Chance));

    static string ClearText(string text) => Colours().Replace(text, "");

    /// <summary>
    /// Matches closing color tags and opening ones, bare or with six upper-case hex digits such as
    /// #FFA500. Other spellings of a colour stay in the text.
    /// </summary>
    [GeneratedRegex("</?color(=#[0-9A-F]{6})?>")]
    private static partial Regex Colours();
}

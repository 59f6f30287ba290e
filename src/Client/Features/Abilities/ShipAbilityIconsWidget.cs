using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Ships;

/// <summary>What a fleet's ship can do: an icon for each ability, and a tooltip that tells of all.</summary>
public class ShipAbilityIconsWidget : Widget<FleetPlayerData>, IDataContextProvider
{
    static readonly int AbilityAmount = NameHash.Of("AbilityAmount");

    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored] ActiveAbilityWidget[] _abilityWidgets = [];
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        var abilities = ActivatedAbilityManager.Instance;
        abilities.TryGetActivatedAbilityIds(m_context, out var ids);
        var lines = new List<object>();

        // What isn't shown doesn't hear how it should look.
        _tooltipTrigger.SetShown(ids.Any());
        foreach (var id in ids)
        {
            if (lines.Count == _abilityWidgets.Length || !_shipAbilitiesSettings.TryGetStyleContextAbilityType(abilities.GetActivatedAbilityType(id), out var style))
                continue;

            var isUnlocked = abilities.IsAbilityUnlocked(m_context, id);
            _abilityWidgets[lines.Count].SetShown(true);
            _abilityWidgets[lines.Count].Present(this, new ActiveAbilityWidgetContext(style, isUnlocked));
            LocaleTextContext? line = null;
            _shipAbilitiesSettings.TryBuildAbilityTooltipEntry(new ActivatedShipAbilityTooltipParameters(style, m_context, isUnlocked, _shipAbilitiesSettings.GetAbilityLocaId(id)), ref line);
            lines.Add(Localizer.Localise(line, false, TextLocalizer.TextCase.Default));
        }

        for (var i = 0; i < _abilityWidgets.Length; i++)
            _abilityWidgets[i].SetShown(i < lines.Count);
        _animator.SetIntegerSafe(AbilityAmount, lines.Count);
        _tooltipTrigger.SetShown(lines.Count > 0);
        if (_shipAbilitiesSettings.ListInOneTooltip(lines) is { } list)
            _tooltipTrigger.Description = list;
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var icon in _abilityWidgets)
        {
            icon.Drop();
            icon.SetShown(false);
        }

        _tooltipTrigger.SetShown(false);
    }
}

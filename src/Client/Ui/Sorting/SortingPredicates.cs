using System;
using System.Collections.Generic;
using static Vantro.Client.Utils.DataModelSortingPredicates;

namespace Vantro.Client.Core;

/// <summary>The keys by which lists are sorted. One that can't decide leaves it to the next.</summary>
public static partial class SortingPredicates
{
    const int LogGroup = (int)OrvexLogGroups.Sorting;

    static readonly LocaleTextContext ComponentNameTemplate = Template("component_name_{0}", "ship_components");
    static readonly LocaleTextContext ResourceShortNameTemplate = Template("resource_name_short_{0}", "materials");
    static readonly LocaleTextContext OfficerShortNameTemplate = Template("officer_name_short_{0}", "officer_short_names");
    static readonly LocaleTextContext AlliancePermissionNameTemplate = Template("alliances_permission_{0}", "alliances");
    static readonly LocaleTextContext ForbiddenTechNameTemplate = Template("forbidden_tech_name_{0}", "forbidden_tech");

    static readonly Dictionary<long, string> _cachedItemNames = [];

    /// <summary>Forgets the names of items. Call it before sorting by them: the player may read another language now.</summary>
    public static void ClearCache() => _cachedItemNames.Clear();

    /// <summary>Null for what has no name to sort by.</summary>
    public static string? GetLocalisedItemName(InventoryItem item)
    {
        if (_cachedItemNames.TryGetValue(item.Id, out var name))
            return name;

        switch (item.ItemType)
        {
            case InventoryItemType.InventoryResource:
                name = NameOf(ResourceShortNameTemplate, item.IdRefs?.LocaId ?? 0);
                break;
            case InventoryItemType.InventoryComponent:
                name = NameOf(ComponentNameTemplate, item.ComponentSpec?.IdRefs?.LocaId ?? 0);
                break;
            default:
                Debug.LogErrorFormat("Unsupported item type for sorting by name: {0}", item.ItemType);
                return null;
        }

        return _cachedItemNames[item.Id] = name;
    }

    static LocaleTextContext Template(string identifier, string category) => new(identifier, category) { IdentifierParameters = [0L] };

    static string NameOf(LocaleTextContext template, long id)
    {
        template.IdentifierParameters = [id];
        return LocaleUtilities.Localize(template, false, false);
    }

    static int CompareNames(string? a, string? b) => string.Compare(a, b, LocaleUtilities.GetCurrentCulture(), System.Globalization.CompareOptions.IgnoreCase);

    /// <summary>Says in the log when one is missing or something else.</summary>
    static int Sort<T>(object a, object b, Func<T, T, int> compare) => BothArgumentsValid<T>(a, b) ? compare((T)a, (T)b) : 0;

    /// <summary>Anything else comes last, without a word.</summary>
    static int SortOthersLast<T>(object a, object b, Func<T, T, int> compare) =>
        a is T first && b is T second ? compare(first, second) : First(a is T, b is T);

    /// <summary>Anything else comes first, without a word.</summary>
    static int SortOthersFirst<T>(object a, object b, Func<T, T, int> compare) =>
        a is T first && b is T second ? compare(first, second) : Last(a is T, b is T);

    /// <summary>What has it comes first.</summary>
    static int First(bool a, bool b) => b.CompareTo(a);

    /// <summary>What has it comes last.</summary>
    static int Last(bool a, bool b) => a.CompareTo(b);

    /// <summary>A missing key decides nothing.</summary>
    static int By<TKey>(TKey? a, TKey? b) where TKey : struct, IComparable<TKey> => a is { } first && b is { } second ? first.CompareTo(second) : 0;

    /// <summary>The next key, where this one leaves both equal.</summary>
    static int Then(this int order, Func<int> next) => order != 0 ? order : next();
}

namespace Vantro.Client.Sections;

/// <summary>What most callers want of a section: <c>SectionID.Shop_List.Enter(offers)</c>.</summary>
public static class SectionExtensions
{
    extension(SectionID section)
    {
        /// <summary>The player is here, or still leaving for another.</summary>
        public bool IsCurrent => Hub.SectionManager.CurrentSection == section;

        /// <summary>
        /// Whoever is here already is shown what the argument names. False when another change runs, the section isn't open yet, or nothing is
        /// named and the player is here.
        /// </summary>
        /// <param name="first">What the page opens first, if it knows such things.</param>
        public bool Enter(object? context = null, object? first = null) => Hub.SectionManager.TriggerSectionChange(section, context, allowSameSection: context != null, first: first);
    }
}

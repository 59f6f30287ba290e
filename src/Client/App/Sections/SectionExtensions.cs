using Vantro.Client.Core;

namespace Vantro.Client.Sections;

/// <summary>What most callers want of a section: <c>SectionID.Shop_List.Enter(offers)</c>.</summary>
public static class SectionExtensions
{
    extension(SectionID section)
    {
        /// <summary>The player is here, or still leaving for another.</summary>
        public bool IsCurrent => Hub.SectionManager.CurrentSection == section;

        /// <summary>False when another change runs, the player is here already, or the section isn't open yet.</summary>
        public bool Enter(object? context = null) => Hub.SectionManager.TriggerSectionChange(section, context);
    }
}

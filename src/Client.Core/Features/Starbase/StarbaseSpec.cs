/*
 * Adds to the starbase spec a way to replace its levels and a lookup of module attributes by their
 * text name, where an unknown name is logged and answered with -1.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class StarbaseSpec
{
    public void SetLevels(IEnumerable<Types.Level> levels)
    {
        // Emptied first, so a second call replaces the levels: after three and then two, there are
        // two, not five.
        Levels.Clear();
        Levels.Add(levels);
    }

    public static partial class Types
    {
        public partial class Attribute
        {
            /// <summary>-1 for a name that it doesn't have.</summary>
            public long this[string key]
            {
                get
                {
                    switch (key)
                    {
                        case "resource_type":
                            return ResourceType;
                        case "drydock_fleet_count_limit":
                            return DrydockFleetCountLimit;
                        default:
                            Debug.LogErrorFormat("StarbaseSpec.StarbaseModuleAttributes.Attribue: Cannot handle key of type {0}! Returning invalid response of -1", key);
                            return -1;
                    }
                }
            }
        }
    }
}

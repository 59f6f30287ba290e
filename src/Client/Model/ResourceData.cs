/*
 * Gives each resource its own Grade object, beside an ID of 0 and an event that stores no
 * handlers.
 */
using System;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ResourceData
{
    public ResourceData()
    {
    }

    /// <summary>
    /// The new object gets its own Grade and not the source's, so changing one leaves the other
    /// alone.
    /// </summary>
    public ResourceData(ResourceData sourceResource)
    {
    }

    public event Action OnUpdateEvent
    {
        add { }
        remove { }
    }

    public long ID => 0;
    public ProgressData Grade { get; } = new();
}

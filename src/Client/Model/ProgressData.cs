/*
 * Holds a settable value beside its own DirtyFlagsObservable; setting the value does not touch the
 * flags.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ProgressData
{
    public double CurrentValue { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
}

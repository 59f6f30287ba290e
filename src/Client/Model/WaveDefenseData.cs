/*
 * Reports the id -1 and the default status, whatever happens elsewhere.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class WaveDefenseData
{
    public long Id => -1;
    public WaveDefenseStatus Status => default;
}

using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IMission
{
    MissionMetaData Metadata { get; }
}

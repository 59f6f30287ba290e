/*
 * Wraps the caller's own list of user ids, without copying it.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public readonly struct AllianceUsersInviteRequest
{
    public AllianceUsersInviteRequest(List<string> userIds) => UserIds = userIds;

    public List<string> UserIds { get; }
}

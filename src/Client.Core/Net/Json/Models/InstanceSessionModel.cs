/*
 * Adds to the session record a constructor for its identifiers and terms links, and a one-line
 * text of its state.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

public partial class InstanceSessionModel
{
    public InstanceSessionModel(string instanceAccountId, string instanceSessionId, Dictionary<string, string> tosURL)
    {
        InstanceAccountId = instanceAccountId;
        InstanceSessionId = instanceSessionId;
        ToSURL = tosURL;
    }

    /// <summary>
    /// The session id appears only as asterisks and ToSURL is left out, so neither can be read from
    /// this text.
    /// </summary>
    public override string ToString() =>
        $"InstanceAccountId {InstanceAccountId}, InstanceSessionId *** HttpCode {HttpCode} Code {Code} " +
        $"MaintenanceRetryAfter {MaintenanceRetryAfter} ServerTransferStatusCode {ServerTransferStatusCode} " +
        $"ServerTransferProgress {ServerTransferProgress}";
}

using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.OfficerAssignment;

public delegate void CaptainChangedHandler(Officer? captain);

/// <summary>Who sits where in a ship.</summary>
public class OfficerAssignmentViewController : ViewController<OfficerAssignmentViewContext>
{
    /// <summary>The player has put somebody else, or nobody, into the first seat. Nothing is sent yet.</summary>
    public event CaptainChangedHandler? CaptainChangedEvent { add { } remove { } }

    [NotBuilt] public Officer? CurrentCaptain => null;
    [NotBuilt] public void ShowOfficerDetailPopup(Officer selectedOfficer) { }
}

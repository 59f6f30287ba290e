namespace Vantro.OrvexServer.Services;

/// <summary>The server's word that a sync is due.</summary>
public partial class RTCSyncCommandData
{
    public override string ToString() => $"[ RTCSyncCommandData: SyncLevel ({SyncLevel}) ]";
}

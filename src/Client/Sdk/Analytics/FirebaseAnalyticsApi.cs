namespace Halvane;

public class FirebaseAnalyticsApi(FirebaseAnalyticsServiceBehaviour service) : IFirebaseAnalyticsApi
{
    readonly FirebaseAnalyticsServiceBehaviour _service = service;
}

namespace Halvane;

public class AttributionApi(AttributionServiceBehaviour serviceBehaviour) : IAttributionApi
{
    readonly AttributionServiceBehaviour _serviceBehaviour = serviceBehaviour;
}

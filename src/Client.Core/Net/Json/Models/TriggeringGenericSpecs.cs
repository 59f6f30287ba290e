/*
 * Replaces the action of a generic spec list with STORE_AND_NOTIFY.
 */
namespace Vantro.OrvexServer.Models;

public class TriggeringGenericSpecs<T> : GenericSpecs<T>
{
    public override ModelAction Action => ModelAction.STORE_AND_NOTIFY;
}

/*
 * Tells how a conversion to currency ended: failures are negative, success is 1.
 */
namespace Vantro.OrvexServer.Services;

public partial class ResourcesService
{
    public enum CurrencyConversionResult
    {
        /// <summary>There was nothing to convert.</summary>
        Unknown = 0,
        Success = 1,
        ErrorMissingSourceData = -1,
        ErrorMissingTargetData = -2,
        ErrorUnknownTargetSpec = -3,
        /// <summary>
        /// No conversion spec was found for the resource.
        /// </summary>
        ErrorNotConvertible = -4
    }
}

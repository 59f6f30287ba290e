/*
 * What a director reports about its load, with Invalid for one that hasn't started or has nothing
 * to load.
 */
namespace Vantro.Client.Sections;

public enum LoadingStatus
{
    Loading, Failed, Success, Invalid
}

/*
 * Looks up player names by account id and hands them to UserProfileService.
 * RequestPlatformPlayerProfiles posts the ids as JSON, while the names come in through
 * ParseBinaryObject, for which RegisterEvents registers this object under the type PlayerProfiles.
 * The caller's callback learns only of success or failure.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Fetches the names of players of other servers, of whom the player's own knows nothing.</summary>
public class PlatformUserProfileService(ServerContext ctx, string product) : BasePlatformService(ctx, product), IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    public struct PlatformUserProfileRequest
    {
        /// <summary>
        /// The attribute fixes the name in the request body, so renaming the field doesn't change
        /// what is sent.
        /// </summary>
        [JsonProperty("accounts")] public List<string> UserIds;
    }

    UserProfileService? _userProfileService;

    /// <summary>
    /// Looked up at first use, and again at each later one while the result is null.
    /// </summary>
    UserProfileService? Profiles => _userProfileService ??= Services.GetService<UserProfileService>();

    /// <summary>Each profile hears of its name, or that there is none.</summary>
    public void RequestPlatformPlayerProfiles(List<string> userIds, CallbackContainer<bool>? callbacks = null)
    {
        var request = CreateRequest<PostRequest>(GamePlatformEndpoints.LOOKUP_NAMES, "", RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.ProtoBuff);
        request.Body = JsonConvert.SerializeObject(new PlatformUserProfileRequest { UserIds = userIds });
        // The result is just true, as it carries no names. After a failure the caller's OnError
        // runs first, then each requested id is given an empty name, so that its profile isn't
        // left waiting.
        Query(request, new CallbackContainer<bool>(callbacks?.OnSuccess, error =>
        {
            callbacks?.OnError?.Invoke(error);
            userIds.ForEach(id => Profiles?.SetCrossServerUserProfile(id, ""));
        }), static () => true);
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        foreach (var player in PlatformUserProfileResponse.Parser.ParseFrom(entityGroup.Group).PlayerProfiles)
            Profiles?.SetCrossServerUserProfile(player.AccountId, player.Name);
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.ACCOUNTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, EntityGroup.Types.Type.PlayerProfiles);
    }
}

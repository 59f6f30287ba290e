using System;
using System.Linq;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Files;

/// <summary>Links with which a client reads and writes its cloud files for an hour.</summary>
[Route("POST /accounts/v1/storage/{account}/signed_urls")]
internal sealed class SignLinks(Platform platform, ServerAddress address, Signatures signatures) : MemberHandler(platform)
{
    private static readonly TimeSpan s_valid = TimeSpan.FromHours(1);

    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.FileSignedUrls, new FileSignedURLsHolder
    {
        ExpireIn = (long)s_valid.TotalSeconds,
        MaxFileSize = UploadFile.LargestFile,
        Code = 200,
        Files = { CloudFiles.Names.Select(name => Links(call.Path["account"], name)) },
    });

    private FileSignedURLData Links(string player, string name)
    {
        var file = $"{player}/{name}";
        var expires = signatures.Expiry(s_valid);
        string Link(string method) => $"{address.Url}/files/{file}?expires={expires}&signature={signatures.Sign(method, file, expires)}";
        return new FileSignedURLData
        {
            Name = name,
            GetUrl = Link("GET"),
            DeleteUrl = Link("DELETE"),
            PostData = new SignedPOSTData
            {
                Url = address.Url + "/files",
                FormFields =
                {
                    new FormFieldEntry { Name = "AWSAccessKeyId", Value = "local" },
                    new FormFieldEntry { Name = "key", Value = file },
                    new FormFieldEntry { Name = "acl", Value = "private" },
                    new FormFieldEntry { Name = "x-amz-security-token", Value = "none" },
                    new FormFieldEntry { Name = "signature", Value = signatures.Sign("POST", file, expires) },
                    new FormFieldEntry { Name = "policy", Value = expires },
                    new FormFieldEntry { Name = "success_action_status", Value = "200" },
                },
            },
        };
    }
}

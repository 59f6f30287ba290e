using System;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Orvex.LocalServer.Messages.Platform;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class CloudFileTests : ServerBench
{
    [Fact]
    public async Task ASignedLinkReadsAndWritesOneFile()
    {
        var account = await NewAccount();
        var player = (string)account["instance_account"]!["account_id"]!;
        using var signed = await Platform(
            HttpMethod.Post, $"/accounts/v1/storage/{player}/signed_urls", new() { ["session_id"] = (string)account["session_id"]! });
        var envelope = ServiceResponse.Parser.ParseFrom(await signed.Content.ReadAsByteArrayAsync());
        var file = FileSignedURLsHolder.Parser.ParseFrom(envelope.EntityGroups.Single().Group).Files.Single(file => file.Name == "startup");
        Assert.Empty(await Http.GetByteArrayAsync(file.GetUrl));

        using var form = new MultipartFormDataContent();
        foreach (var field in file.PostData.FormFields)
        {
            form.Add(new StringContent(field.Value), field.Name);
        }

        form.Add(new ByteArrayContent([1, 2, 3]), "file", "startup");
        using var upload = await Http.PostAsync(file.PostData.Url, form);
        Assert.Equal(HttpStatusCode.OK, upload.StatusCode);
        Assert.Equal([1, 2, 3], await Http.GetByteArrayAsync(file.GetUrl));

        await Control("clock 7200");
        using var late = await Http.GetAsync(file.GetUrl);
        Assert.Contains("<Code>ExpiredToken</Code>", await late.Content.ReadAsStringAsync());
    }
}

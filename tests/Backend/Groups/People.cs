/*
 * Holds the platform's listeners, the artists that players make of their careers, their pictures
 * and who blocked whom. Join sets up the routes, beginning with those for talk. Changes to an
 * artist run through Edit, which checks owner, revision and handle before it touches anything; a
 * listener's change uses the same Rename check. For marks an artist with what the asking account
 * may do. Handles are looked up over artists, listeners and the platform's own acts together, so a
 * name is taken if one of them has it.
 */
using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>Who listens and publishes on the platform, and what they say to each other.</summary>
public sealed partial class People : RouteGroup
{
    private const string P = Platform.P;

    /// <summary>
    /// By uid; filled by Listener when an account is first asked for.
    /// </summary>
    private readonly Dictionary<string, ZorezOruziParticipant> listeners = [];
    /// <summary>
    /// By artist id, with the account that owns the artist. The platform's own acts aren't in here,
    /// so lookups fall back to Platform for them.
    /// </summary>
    private readonly Dictionary<string, (string Uid, ZorezOruziProfile Profile)> profiles = [];
    /// <summary>
    /// PNG bytes by an id that is made for each upload, not by artist.
    /// </summary>
    private readonly Dictionary<string, byte[]> pictures = [];
    private readonly Pages pages = new();

    /// <summary>Who has blocked whom: accounts and listeners.</summary>
    public HashSet<(string Uid, string Participant)> Blocked { get; } = [];

    /// <summary>The artists that players have made of their careers.</summary>
    public IEnumerable<ZorezOruziProfile> Artists => profiles.Values.Select(each => each.Profile);

    /// <summary>Careers that were begun under another account, and the studio's ids of them. Their players get that account back.</summary>
    public Dictionary<string, (string Uid, string Studio)> Lost { get; } = [];

    /// <summary>
    /// An account needs no sign-up: its listener is made on first use and the same object is
    /// returned from then on, so changes to it last.
    /// </summary>
    public ZorezOruziParticipant Listener(string uid)
    {
        if (!listeners.TryGetValue(uid, out var found))
            listeners[uid] = found = new() { participant_id = $"{Guid.NewGuid()}", handle = $"l_{Guid.NewGuid():N}", display_name = "Listener", revision = 1 };
        return found;
    }

    /// <summary>The artist of a career, made when there is none.</summary>
    /// <param name="career">The studio's id.</param>
    public ZorezOruziProfile Enroll(string uid, string career, string name)
    {
        // A found artist is returned as it is. The uid and name passed in count for a new one, so
        // calling this again neither renames the artist nor moves it to another account.
        if (Artists.FirstOrDefault(artist => PlatformId.IsSame(artist.career_id, career)) is { } found)
            return found;
        var id = $"{Guid.NewGuid()}";
        var artist = new ZorezOruziProfile
        {
            artist_id = id, career_id = career, display_name = name, display_name_source = "career", handle = $"a_{Guid.NewGuid():N}",
            bio = "", revision = 1, publicly_visible = true, community_enrolled = true, image_options_path = $"{P}/artists/{id}/image-options",
            top_tracks_path = $"{P}/artists/{id}/top-tracks", releases_path = $"{P}/artists/{id}/tracks",
        };
        profiles[id] = (uid, artist);
        return artist;
    }

    /// <summary>An artist as tracks name them.</summary>
    public static ZorezOruziArtist Card(ZorezOruziProfile artist) => new()
    {
        artist_id = artist.artist_id, handle = artist.handle, display_name = artist.display_name, bio = artist.bio, avatar_url = artist.avatar_url,
        cover_url = artist.cover_url, top_tracks_path = artist.top_tracks_path, releases_path = artist.releases_path,
    };

    protected override void Join()
    {
        JoinTalk();
        On($"GET {P}/me", request =>
        {
            // Lists the artists of the asking account, each passed through For to get its rights.
            var (artists, next) = pages.Take(profiles.Values.Where(each => each.Uid == request.User!.Uid).Select(each => For(request, each.Profile)),
                request.Values["cursor"]);
            return new ZorezOruziIdentity
            {
                identity = Listener(request.User!.Uid), artists = artists, next_cursor = next,
                capabilities = new() { create_profile = true, edit_profile = true, block = true, image_formats = ["png"] },
            };
        });
        On($"PATCH {P}/me", request =>
        {
            var listener = Listener(request.User!.Uid);
            // Change runs when Rename has no objection, so a refused request leaves handle and
            // revision as they were. Change needs a handle in the body.
            return Rename(request, listener.revision, listener.handle) is { } refusal ? refusal : Change();

            object Change()
            {
                listener.handle = request.Body["handle"]!.ToString();
                listener.revision++;
                return listener;
            }
        });
        On($"POST {P}/artists", request =>
        {
            var career = request.Body["career_id"]!.ToString();
            // The artist is named after the career that comes last in Account's Bands, or "Your
            // artist" when none is registered. The name matters when Enroll makes a new artist.
            return For(request, Enroll(request.User!.Uid, career, Server.Get<Account>().Bands.Values.LastOrDefault()?["name"]?.ToString() ?? "Your artist"));
        });
        // Artists made by players come first, with rights for whoever asks; other ids are left to
        // Platform, and what it doesn't know is gone.
        On($"GET {P}/artists/{{id}}", request => profiles.TryGetValue(request.Values["id"], out var own) ? For(request, own.Profile)
            : Server.Get<Platform>().Artist(request.Values["id"]) ?? (object)Platform.Gone());
        On($"PATCH {P}/artists/{{id}}", request => Edit(request, artist =>
        {
            // A member that is missing from the body keeps its old value.
            artist.handle = request.Body["handle"]?.ToString() ?? artist.handle;
            artist.bio = request.Body["bio"]?.ToString() ?? artist.bio;
            // Asks for the key and not for its value, because a "pfp" of null means something else
            // than none: it takes the picture away, while a missing key leaves it.
            if (request.Body.ContainsKey("pfp"))
                SetPicture(artist, "avatar", request.Body["pfp"]?["content_base64"]);
            if (request.Body.ContainsKey("banner"))
                SetPicture(artist, "cover", request.Body["banner"]?["content_base64"]);
        }));
        On($"GET {P}/artists/{{id}}/image-options",
            request => profiles.TryGetValue(request.Values["id"], out var own) ? Options(own.Profile) : Platform.Gone());
        // The upload and the reset share one path and go through Edit, so both need the current
        // revision in their body.
        On($"PUT {P}/artists/{{id}}/images/{{kind}}", request => Edit(request, artist => SetPicture(artist, KindOf(request), request.Body["content_base64"])));
        On($"DELETE {P}/artists/{{id}}/images/{{kind}}", request => Edit(request, artist => SetPicture(artist, KindOf(request), null)));
        // Both methods get the same answer. An image id that isn't among the uploads is answered
        // with the portrait that Platform has for the artist.
        foreach (var method in new[] { "GET", "HEAD" })
            On($"{method} {P}/artists/{{id}}/images/{{image}}", request => pictures.TryGetValue(request.Values["image"], out var picture) ? new Answer(200, picture, "image/png") : Server.Get<Platform>().Portrait(request.Values["id"]));

        On($"GET {P}/handles/{{handle}}", request => Find(request, request.Values["handle"]));
        On($"PUT {P}/blocks/{{id}}", request => Block(request, true));
        On($"DELETE {P}/blocks/{{id}}", request => Block(request, false));
        On($"POST {P}/recovery", request =>
        {
            var career = request.Body["career_id"]!.ToString();
            // Gives out a token for the account that the career was begun under, so that the
            // client signs in as that account. Careers that aren't in Lost are refused.
            return Lost.TryGetValue(career, out var owner)
                ? new ZorezOruziRecoveryResponse
                {
                    career_id = career, studio_career_id = owner.Studio,
                    custom_token = Server.Accounts.CustomToken(owner.Uid), next_action = "sign_in_with_custom_token"
                }
                : Answer.Refuse(403, "CAREER_OWNERSHIP_CONFLICT");
        });
    }

    /// <summary>
    /// Accepts the slot's name as well as the kind; what is neither "avatar" nor "pfp" counts as
    /// the cover, as "banner" does.
    /// </summary>
    private static string KindOf(Request request) => request.Values["kind"] is "avatar" or "pfp" ? "avatar" : "cover";

    /// <summary>What somebody may do with an artist depends on who asks.</summary>
    private ZorezOruziProfile For(Request request, ZorezOruziProfile artist)
    {
        // The artist must be one of profiles, or the lookup throws. The rights are written into
        // the stored object, so it has to pass through here again for another account.
        var isOwn = profiles[artist.artist_id!].Uid == request.User!.Uid;
        artist.capabilities = new() { edit = isOwn, edit_images = isOwn, edit_handle = isOwn };
        return artist;
    }

    /// <summary>
    /// The order matters: an unknown artist, a foreign one and an outdated or badly named request
    /// are turned away before change runs. After it the revision goes up by one, say from 1 to 2,
    /// so a second edit that still sends 1 is refused.
    /// </summary>
    private object Edit(Request request, Action<ZorezOruziProfile> change)
    {
        if (!profiles.TryGetValue(request.Values["id"], out var own))
            return Platform.Gone();
        if (own.Uid != request.User!.Uid)
            return Answer.Refuse(403, "FORBIDDEN");
        if (Rename(request, own.Profile.revision, own.Profile.handle) is { } refusal)
            return refusal;
        change(own.Profile);
        own.Profile.revision++;
        return For(request, own.Profile);
    }

    /// <summary>Why something can't be changed; none when it can.</summary>
    private Answer? Rename(Request request, long revision, string? current)
    {
        // A missing revision counts as a conflict, since null differs from the number.
        if ((long?)request.Body["revision"] != revision)
            return Answer.Refuse(409, "REVISION_CONFLICT");
        // A request that brings no handle, or the present one, has nothing more to check. Without
        // this, keeping one's own handle would be found as taken by oneself.
        if (request.Body["handle"]?.ToString() is not { } handle || handle == current)
            return null;
        if (!ZorezOruziHandles.TryCustom(handle, out _))
            return Answer.Refuse(400, "INVALID_HANDLE");
        // Find answers with a handle result when somebody has the handle and with "gone" when
        // nobody does; here the second is the good case.
        return Find(request, handle) is ZorezOruziHandleResult ? Answer.Refuse(409, "HANDLE_TAKEN") : null;
    }

    /// <summary>
    /// Searches players' artists, then listeners, then the platform's acts, and returns the first
    /// match. Letter case is ignored, so "Nova" finds "nova"; a null handle matches nothing.
    /// </summary>
    private object Find(Request request, string handle)
    {
        if (Artists.FirstOrDefault(artist => Is(artist.handle)) is { } artist)
            return new ZorezOruziHandleResult { kind = "artist", artist = For(request, artist) };
        if (listeners.Values.FirstOrDefault(listener => Is(listener.handle)) is { } listener)
            return new ZorezOruziHandleResult { kind = "listener", identity = listener };
        return PlatformWorld.All.FirstOrDefault(act => Is(act.Handle)) is { } act
            ? new ZorezOruziHandleResult { kind = "artist", artist = Server.Get<Platform>().Artist(act.Id) } : Platform.Gone();

        bool Is(string? other) => handle.Equals(other, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Null content clears the address, which is how a reset works.
    /// </summary>
    private void SetPicture(ZorezOruziProfile artist, string kind, JsonNode? content)
    {
        string? address = null;
        if (content is not null)
        {
            // A new id for each upload gives each picture its own address, so a client that keeps
            // images by address fetches the new one. The old bytes aren't removed here, so an
            // address given out before still leads to its picture.
            var id = $"{Guid.NewGuid()}";
            pictures[id] = Convert.FromBase64String(content.ToString());
            address = $"{P}/artists/{artist.artist_id}/images/{id}";
        }
        if (kind == "avatar")
            artist.avatar_url = address;
        else
            artist.cover_url = address;
    }

    private static ZorezOruziImageOptions Options(ZorezOruziProfile artist)
    {
        return new()
        {
            schema_version = 1, artist_id = artist.artist_id, revision = artist.revision,
            images = [Of("pfp", "avatar", artist.avatar_url, "1:1"), Of("banner", "cover", artist.cover_url, "3:1")]
        };

        // The path carries the kind, not the slot, and must be one that KindOf understands. Upload
        // and reset differ in their method alone.
        ZorezOruziImageOption Of(string slot, string kind, string? current, string ratio)
        {
            var path = $"{P}/artists/{artist.artist_id}/images/{kind}";
            return new()
            {
                slot = slot, kind = kind, current_url = current, recommended_aspect_ratio = ratio, sources = ["upload", "game_artwork"],
                upload = new()
                {
                    method = "PUT", path = path, format = "png", encoding = "base64", max_bytes = 5 * 1024 * 1024, max_width = 2048, max_height = 2048
                },
                reset = new() { method = "DELETE", path = path },
            };
        }
    }

    private ZorezOruziBlockResult Block(Request request, bool isBlocked)
    {
        // Adding twice or removing what isn't there changes nothing, so both routes can be
        // repeated; the answer tells the state that was asked for.
        var id = request.Values["id"];
        if (isBlocked)
            Blocked.Add((request.User!.Uid, id));
        else
            Blocked.Remove((request.User!.Uid, id));
        return new() { participant_id = id, blocked = isBlocked };
    }
}

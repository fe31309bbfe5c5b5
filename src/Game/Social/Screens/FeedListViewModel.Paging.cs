/*
 * Fetches posts page by page and keeps a window of them in Posts that moves down and up the feed.
 * LoadPage appends page CurrentPage and drops posts from the top; LoadAbove puts earlier ones back
 * and drops from the bottom. Both go through Request and Read, and share postsAbove, the offset of
 * the window's first post, and listed, the ids now in it. Each clears its loading flags when it
 * runs to the end, because CanLoadMore and CanLoadEarlier stay false until then.
 */
using System.Collections;

namespace KEL;

public abstract partial class FeedListViewModel
{
    private const int PostsPerFrame = 5, EnoughToScroll = 8;
    private const float Patience = 15;

    /// <summary>
    /// The bounds are exclusive: a device with exactly 2048 MB gets 30. Tablets differ only from
    /// 4096 MB up.
    /// </summary>
    private static int MostPosts() => Machine.Device.MemoryMb switch
    {
        < 2048 => 20,
        < 4096 => 30,
        _ => CurrentDeviceType is DeviceType.AndroidTablet or DeviceType.iPad ? 35 : 32
    };

    private IEnumerator LoadPage()
    {
        var isFirst = CurrentPage == 0;
        var what = isFirst ? "posts" : "more posts";
        var request = Request(PostsPerPage, CurrentPage * PostsPerPage);
        yield return request.Send();
        if (isDisposed)
            yield break;
        if (!request.Succeeded)
        {
            Log.Error($"[{GetType().Name}] Error loading page {CurrentPage}: {request.Error}");
            TellFailure("Failed to load " + what);
            // LoadMorePosts counts up before it loads, so the page that failed is asked for again
            // next time.
            if (!isFirst)
                CurrentPage--;
        }
        else if (Read(request) is not { } page)
        {
            TellFailure("Error processing " + what);
        }
        else
        {
            HasMorePosts = page.HasMore;
            if (isFirst)
                ClearAllPosts();
            else if (Posts.Count > mostPosts)
                DropFirst(Posts.Count + page.Posts.Length - mostPosts);
            for (var i = 0; i < page.Posts.Length; i++)
            {
                if (listed.Add(page.Posts[i].vediza_id ?? ""))
                    Posts.Add(VedizaPostViewModel.From(page.Posts[i], Main));
                if (i % PostsPerFrame != PostsPerFrame - 1)
                    continue;
                yield return null;
                if (isDisposed)
                    yield break;
            }
        }
        HasFailed = isFirst && !request.Succeeded && Posts.Count == 0;
        IsLoading = IsLoadingMore = false;
        Notify();
        // The flags must be down by now, or LoadMorePosts would return at once. If 3 of 20 posts
        // were kept, the next page follows without scrolling.
        if (request.Succeeded && IsSparse && Posts.Count < EnoughToScroll)
            LoadMorePosts();
    }

    private IEnumerator LoadAbove()
    {
        // With 28 posts above, this asks for 20 from offset 8, which leaves 8 above.
        var count = Math.Min(PostsPerPage, postsAbove);
        var request = Request(count, postsAbove - count);
        yield return request.Send();
        if (isDisposed)
            yield break;
        if (request.Succeeded && Read(request) is { } page)
        {
            // Backwards, since each post goes in at 0: the last one inserted ends up topmost.
            foreach (var post in page.Posts.Reverse())
            {
                if (listed.Add(post.vediza_id ?? ""))
                    Posts.Insert(0, VedizaPostViewModel.From(post, Main));
            }

            postsAbove = page.Posts.Length == 0 ? 0 : postsAbove - count;
            DropLast();
        }
        else
        {
            Log.Error($"[{GetType().Name}] Error fetching earlier posts: {request.Error}");
        }

        IsLoadingEarlier = false;
        Notify();
    }

    private FeedRequest Request(int limit, int offset) =>
        new("GET", VedizaTurnService.AppendAppVersion($"{Source}&limit={limit}{(offset > 0 ? $"&offset={offset}" : "")}")) { Timeout = Patience };

    /// <returns>None for an answer that is none.</returns>
    private (VedizaItem2[] Posts, bool HasMore)? Read(FeedRequest request)
    {
        if (request.Read<VedizaPaginatedResponse>() is not { } answer)
        {
            Log.Error($"[{GetType().Name}] Error parsing response: {request.Text}");
            return null;
        }
        var posts = Select(answer);
        IsSparse = posts.Length < answer.posts?.Length;
        return (posts, answer.pagination?.has_more ?? GoesOnAfter(posts.Length));
    }

    private void ClearAllPosts()
    {
        foreach (var post in Posts)
            post.Dispose();
        Posts.Clear();
        listed.Clear();
    }

    private void DropFirst(int count)
    {
        for (; count > 0 && Posts.Count > 0; count--, postsAbove++)
            Drop(0);
    }

    /// <summary>What goes at the end is asked for again, a whole page at a time.</summary>
    private void DropLast()
    {
        if (Posts.Count <= mostPosts)
            return;
        while (Posts.Count > mostPosts)
            Drop(Posts.Count - 1);
        // With 20 above and 32 listed, 52 / 20 - 1 = 1, so the next page is 2, from offset 40.
        // Posts 40 to 51 come again and are skipped through listed.
        CurrentPage = (postsAbove + Posts.Count) / PostsPerPage - 1;
        HasMorePosts = true;
    }

    private void Drop(int index)
    {
        // Forgetting the id lets the post be listed again when its page is loaded once more.
        listed.Remove(Posts[index].VedizaId);
        Posts[index].Dispose();
        Posts.RemoveAt(index);
    }
}

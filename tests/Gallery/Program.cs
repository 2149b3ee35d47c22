using Velmora.Gallery;

if (args is ["--shot", var folder, .. var names])
    foreach (var page in Page.All)
        if (names.Length == 0 || names.Contains(Page.NameOf(page))) Shots.Take(page, folder);

using Velmora.Gallery;

if (args is ["--shot", var folder])
    foreach (var page in Page.All) Shots.Take(page, folder);
